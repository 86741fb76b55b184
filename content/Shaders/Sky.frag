in vec2 onScreen;

uniform sampler2D grains;

out vec4 result;

// The ways of the picture's axes in the world stand in the first rows of the item.
#define FORWARD item[0].xyz
#define RIGHT item[1].xyz
#define UP item[2].xyz
#define FOG_NEARNESS item[0].w
#define FOG_FILL item[2].w  // how much of the sky is lost in the fog

void main() {
    vec3 way = normalize(FORWARD + RIGHT * onScreen.x + UP * onScreen.y);
    float height = max(way.y, 0.0);
    vec3 horizon = FOG_MODE > 0.5 ? FOG_COLOR : TINT.rgb * 0.6;
    vec3 color = mix(horizon, TINT.rgb * 0.35, 1.0 - exp(-height * 20.8 * (1.0 - FOG_NEARNESS)));

#ifdef SIMPLE
    color += sqrt(SUN_COLOR) * smoothstep(0.99925, 0.99945, dot(way, -SUN_WAY)) * smoothstep(0.0, 0.12, way.y);
#else
    // Clouds drift on a flat layer high above; the moon shines through their thin places.
    vec2 layer = way.xz / (height + 0.12);
    float cloud = texture(grains, layer * 0.045 + TIME * 0.0012).b * 0.65 + texture(grains, layer * 0.13 - TIME * 0.002).b * 0.35;
    cloud = smoothstep(0.32, 0.72, cloud);
    float towardsMoon = max(dot(way, -SUN_WAY), 0.0);
    vec3 moonlight = sqrt(SUN_COLOR);
    float disc = smoothstep(0.99925, 0.99945, towardsMoon);
    float halo = pow(towardsMoon, 350.0) * 0.55 + pow(towardsMoon, 24.0) * 0.16;
    vec2 star = floor(way.xz / (height + 0.4) * 220.0);
    float stars = step(0.9975, hash(star)) * hash(star + 7.0) * smoothstep(0.15, 0.5, height);

    float night = smoothstep(0.3, 0.16, max(color.r, color.b));
    color += stars * 0.6 * (1.0 - cloud) * night;
    color = mix(color, mix(horizon, moonlight, 0.14 + halo), cloud * 0.6 * smoothstep(0.0, 0.25, height));
    color += moonlight * (halo + disc * 0.9 * (1.0 - cloud * 0.7)) * smoothstep(0.0, 0.12, way.y);
#endif
    result = vec4(mix(color, FOG_COLOR, FOG_FILL), 1.0);
}
