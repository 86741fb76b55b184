// Sprites, lines, trails and particles: corners that stand in the world already.
in vec4 vertex;
in vec4 uv0;
in vec4 uv1;  // colour; may go beyond 1

out vec3 place;
out vec2 picture;
out vec4 paint;

void main() {
    place = vertex.xyz;
    picture = uv0.xy;
    paint = uv1;
    gl_Position = VIEW_PROJECTION * vec4(place, 1.0) + WHOLE;
}
