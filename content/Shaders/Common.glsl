// What every picture of a camera shares, and what belongs to the one thing that is drawn. SceneView.cpp fills both
// in this order.
uniform vec4 scene[24];
uniform vec4 item[49];

#define VIEW_PROJECTION mat4(scene[0], scene[1], scene[2], scene[3])
#define EYE scene[4].xyz
#define TIME scene[4].w
#define FOG_COLOR scene[5].rgb
#define FOG_MODE scene[5].w       // 0 off, 1 linear, 2 exponential
#define FOG_START scene[6].x
#define FOG_END scene[6].y
#define FOG_DENSITY scene[6].z
#define AMBIENT_SKY scene[7].rgb
#define AMBIENT_SIDE scene[8].rgb
#define AMBIENT_GROUND scene[9].rgb
#define SUN_WAY scene[10].xyz     // the way its light goes
#define SUN_COLOR scene[11].rgb
#define SHADOW_MATRIX mat4(scene[12], scene[13], scene[14], scene[15])
#define SHADOW_PIXEL scene[16].x  // size of one in the shadow map; 0: no shadows
#define SCREEN scene[17].xy

#define PLACE_X item[0]
#define PLACE_Y item[1]
#define PLACE_Z item[2]
#define TINT item[3]
#define CLOTH_TINT item[4].rgb
#define GLOW item[5].rgb
#define DISSOLVE item[6].x
#define SHINE item[6].y
#define FILL item[6].z
#define TAKES_FOG item[6].w
#define PICTURE_PLACE item[7]     // scale and offset
#define HAS_PICTURE item[8].x
#define HAS_BUMPS item[8].y
#define LIGHT_COUNT int(item[8].z)
#define LINE_WIDTH item[8].w
// Three entries for each lamp: place and range; colour and kind; way and edge of its cone.
#define LAMP(i, part) item[9 + (i) * 3 + (part)]

// Always zero. Each vertex program adds it: a program that reads only the first entries would get shorter arrays than
// it is filled with.
#define WHOLE (scene[23] + item[48])

/// Share of the fog between the eye and a place.
float fogAt(vec3 place) {
    float way = length(place - EYE);
    float linear = clamp((way - FOG_START) / max(FOG_END - FOG_START, 0.001), 0.0, 1.0);
    float thick = way * FOG_DENSITY;
    float fog = FOG_MODE < 0.5 ? 0.0 : FOG_MODE < 1.5 ? linear : 1.0 - exp(-thick * thick);
    return fog * TAKES_FOG;
}

/// Holds bright light within what a screen can show, and gives the night its blue and the lamps their warmth.
vec3 developed(vec3 light) {
    vec3 film = (light * (2.51 * light + 0.03)) / (light * (2.43 * light + 0.59) + 0.14);
    return sqrt(clamp(film, 0.0, 1.0));
}

/// What is mixed with the picture behind; without the two switches it covers it by its alpha. Light is as dense as it is
/// bright, so that none of it darkens what stands behind a picture that is drawn for a screen.
vec4 laidOver(vec4 color, float fog) {
#if defined(ADDITIVE)
    vec3 light = color.rgb * color.a * (1.0 - fog);
    return vec4(light, max(light.r, max(light.g, light.b)));
#elif defined(MULTIPLY)
    return vec4(mix(vec3(1.0), color.rgb, color.a * (1.0 - fog)), 1.0);
#else
    return vec4(mix(color.rgb, FOG_COLOR, fog), color.a);
#endif
}

float hash(vec2 place) {
    return fract(sin(dot(place, vec2(12.9898, 78.233))) * 43758.5453);
}
