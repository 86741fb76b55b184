in vec2 picture;
in vec4 paint;
in vec4 shape;
in vec3 edge;

uniform sampler2D mainPicture;

out vec4 result;

void main() {
    vec4 color = paint * TINT;
    if (picture.x > -0.5) {  // plain ones have -1; the edge of a texture may lie a little below 0
        color *= texture(mainPicture, picture);
    } else if (shape.z > 0.0) {
        vec2 beyond = abs(shape.xy) - shape.zw + edge.x;
        float distance = length(max(beyond, 0.0)) + min(max(beyond.x, beyond.y), 0.0) - edge.x;
        if (edge.y > 0.0) distance = abs(distance + edge.y * 0.5) - edge.y * 0.5;
        color.a *= clamp(0.5 - distance / edge.z, 0.0, 1.0);
    }
#ifdef ADDITIVE
    result = vec4(color.rgb * color.a, 1.0);
#else
    result = color;
#endif
}
