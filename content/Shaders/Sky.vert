// One triangle that covers the picture, behind everything.
in vec4 vertex;

out vec2 onScreen;

void main() {
    onScreen = vertex.xy;
    gl_Position = vec4(vertex.xy, 1.0, 1.0) + WHOLE;
}
