// What lies flat on the screen, in pixels from the lower left corner.
in vec4 vertex;
in vec4 colour;
in vec4 uv0;  // place in the texture; negative: plain
in vec4 uv1;  // from the middle of the shape, and half its size
in vec4 uv2;  // radius, line, softness

out vec2 picture;
out vec4 paint;
out vec4 shape;
out vec3 edge;

void main() {
    picture = uv0.xy;
    paint = colour;
    shape = uv1;
    edge = uv2.xyz;
    gl_Position = vec4(vertex.xy / SCREEN * 2.0 - 1.0, 0.0, 1.0) + WHOLE;
}
