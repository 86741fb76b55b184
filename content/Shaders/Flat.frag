in vec3 place;
in vec2 picture;
in vec4 paint;

uniform sampler2D mainPicture;

out vec4 result;

void main() {
    vec4 texel = HAS_PICTURE > 0.5 ? texture(mainPicture, picture) : vec4(1.0);
    vec4 color = texel * paint * TINT;
    if (DISSOLVE > 0.0 && hash(floor(picture * 64.0)) < DISSOLVE) discard;
    if (FILL < 1.0) {  // a ring that fills clockwise from the top
        vec2 way = picture - 0.5;
        if (fract(atan(way.x, way.y) / 6.2831853) > FILL) discard;
    }
    result = laidOver(color, fogAt(place));
}
