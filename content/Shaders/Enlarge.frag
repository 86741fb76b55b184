// Shows a smaller picture over the whole window, smeared outwards from the middle or grey where that is asked for.
in vec2 onScreen;

uniform sampler2D smallPicture;

#define BLUR_WAY item[0].x
#define BLUR_STRENGTH item[0].y
#define GREY item[0].z

out vec4 result;

void main() {
    vec2 place = onScreen * 0.5 + 0.5;
    vec3 color = texture(smallPicture, place).rgb;
    if (BLUR_STRENGTH > 0.0) {
        float away = length(onScreen) * 0.5;
        vec2 way = onScreen * 0.5 / max(away, 0.001) * BLUR_WAY * 0.008;
        vec3 sum = vec3(0.0);
        for (int i = 0; i < 10; ++i) sum += texture(smallPicture, clamp(place - way * float(i), 0.001, 0.999)).rgb;
        color = mix(color, sum * 0.1, clamp(away * BLUR_STRENGTH, 0.0, 1.0));
    }
    result = vec4(mix(color, vec3(dot(color, vec3(0.299, 0.587, 0.114))), GREY), 1.0);
}
