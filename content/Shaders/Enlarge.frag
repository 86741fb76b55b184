// Shows a smaller picture over the whole window.
in vec2 onScreen;

uniform sampler2D smallPicture;

out vec4 result;

void main() {
    result = vec4(texture(smallPicture, onScreen * 0.5 + 0.5).rgb, 1.0);
}
