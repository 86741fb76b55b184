in vec2 detail;

uniform sampler2D grains;

void main() {
    if (DISSOLVE > 0.0 && texture(grains, detail * 0.7).b * 0.9 + 0.05 <= DISSOLVE) discard;
}
