in vec3 place;
in vec3 facing;
in vec2 picture;
in vec2 detail;
in vec4 paint;
in vec4 stuff;
in vec4 grain;

uniform sampler2D mainPicture;
uniform sampler2D bumps;
uniform sampler2D grains;  // weave, scratches, stone, wood
uniform sampler2DShadow shadowMap;

out vec4 result;

float patternAt(vec2 where) {
    return dot(texture(grains, where), grain);
}

/// Turns the surface's direction by the slopes of a height that is known at this pixel only.
vec3 bent(vec3 normal, float height, float strength) {
    vec3 right = dFdx(place), up = dFdy(place);
    vec3 acrossUp = cross(up, normal), acrossRight = cross(normal, right);
    float size = dot(right, acrossUp);
    vec3 slope = sign(size) * (dFdx(height) * acrossUp + dFdy(height) * acrossRight);
    return normalize(abs(size) * normal - slope * strength);
}

vec3 mapped(vec3 normal) {
    vec3 right = dFdx(place), up = dFdy(place);
    vec2 pictureRight = dFdx(picture), pictureUp = dFdy(picture);
    vec3 acrossUp = cross(up, normal), acrossRight = cross(normal, right);
    vec3 along = acrossUp * pictureRight.x + acrossRight * pictureUp.x;
    vec3 above = acrossUp * pictureRight.y + acrossRight * pictureUp.y;
    float size = inversesqrt(max(max(dot(along, along), dot(above, above)), 1e-12));
    vec3 bump = texture(bumps, picture).xyz * 2.0 - 1.0;
    return normalize(mat3(along * size, above * size, normal) * bump);
}

/// A highlight that is bright where `likeness` is 1; much like a power, and much cheaper.
float highlight(float likeness, float sharpness) {
    float t = max(likeness, 0.0);
    float high = t / (sharpness * (1.0 - t) * 0.6 + t);
    return high * high;
}

float sunlight(vec3 normal) {
    if (SHADOW_PIXEL <= 0.0) return 1.0;
    vec4 spot = SHADOW_MATRIX * vec4(place + normal * 0.03, 1.0);
    if (any(greaterThan(abs(spot.xyz - 0.5), vec3(0.5)))) return 1.0;
    float sum = 0.0;
    for (int i = 0; i < 2; ++i) {  // each reads four pixels
        vec2 shift = vec2(i, 1 - i) * 1.4 - 0.7;
        sum += texture(shadowMap, vec3(spot.xy + shift * SHADOW_PIXEL, spot.z - 0.0006));
    }
    float edge = max(abs(spot.x - 0.5), abs(spot.y - 0.5)) * 2.0;
    return mix(sum * 0.5, 1.0, smoothstep(0.85, 1.0, edge));
}

/// How much of a lamp's light comes to this place, and from where.
float lampReach(int lamp, out vec3 way) {
    way = LAMP(lamp, 0).xyz - place;
    float distance = length(way);
    way /= max(distance, 0.0001);
    float reach = clamp(1.0 - distance / LAMP(lamp, 0).w, 0.0, 1.0);
    float cone = smoothstep(LAMP(lamp, 2).w, mix(LAMP(lamp, 2).w, 1.0, 0.35), dot(-way, LAMP(lamp, 2).xyz));
    return reach * reach * cone * mix(stuff.x, 1.0, 0.5);
}

/// Skin and cloth let light run a little around the edge.
float slopeTowards(vec3 way, vec3 normal) {
    return max((dot(normal, way) + 0.15) / 1.15, 0.0);
}

vec3 lightAround(vec3 normal) {
    return mix(AMBIENT_SIDE, normal.y > 0.0 ? AMBIENT_SKY : AMBIENT_GROUND, abs(normal.y));
}

void main() {
#if defined(OUTLINE)
    result = TINT;
#elif defined(PLAIN)
    if (FILL < 1.0 && fract(atan(picture.x - 0.5, picture.y - 0.5) / 6.2831853) >= FILL) discard;  // a dial
    vec4 texel = HAS_PICTURE > 0.5 ? texture(mainPicture, picture) : vec4(1.0);
    result = laidOver(paint * texel * TINT, fogAt(place));
#elif defined(SIMPLE)
    vec3 base = paint.rgb * TINT.rgb * mix(vec3(1.0), CLOTH_TINT, stuff.w);
#ifdef PICTURED
    base *= texture(mainPicture, picture).rgb;
#endif
    vec3 normal = normalize(facing);
    const float kUnshaded = 0.75;  // without shadows the whole sun would be too much
    vec3 light = (lightAround(normal) + SUN_COLOR * max(dot(normal, -SUN_WAY), 0.0) * kUnshaded) * stuff.x;
    for (int i = 0; i < LIGHT_COUNT; ++i) {
        vec3 way;
        float reach = lampReach(i, way);
        light += LAMP(i, 1).rgb * reach * slopeTowards(way, normal);
    }
#ifdef SKINNED
    light += smoothstep(3.0, 16.0, distance(EYE, place)) * 0.5 * stuff.x;
#endif
    vec3 seen = base * base * (light + stuff.z * 2.5) + GLOW;
    result = vec4(mix(developed(seen), FOG_COLOR, fogAt(place)), 1.0);
#else
    vec4 texel = HAS_PICTURE > 0.5 ? texture(mainPicture, picture) : vec4(1.0);
    vec4 base = paint * texel * vec4(TINT.rgb * mix(vec3(1.0), CLOTH_TINT, stuff.w), TINT.a);

    // The edge of what dissolves burns for a moment.
    vec3 ember = vec3(0.0);
#ifdef DISSOLVES  // a program that may discard is run for hidden pixels too
    if (FILL < 1.0 && detail.y >= FILL) discard;  // it has not grown so far
    if (DISSOLVE > 0.0) {
        float left = texture(grains, detail * 0.7).b * 0.9 + 0.05 - DISSOLVE;
        if (left <= 0.0 || DISSOLVE >= 1.0) discard;
        ember = vec3(3.0, 0.9, 0.15) * smoothstep(0.09, 0.0, left);
    }
#endif

    vec3 normal = normalize(facing);
    float fine = patternAt(detail * 2.3);
    float strength = dot(grain, vec4(1.0));
    float wide = texture(grains, detail * 0.23 + 0.37).b;
    float pattern = mix(1.0, fine / max(strength, 0.01) * 0.9 + 0.5, min(strength, 1.0));
    vec3 color = base.rgb * base.rgb * pattern * mix(1.0, 0.55 + 0.9 * wide, 0.5 * min(strength, 1.0));
    if (strength > 0.02) normal = bent(normal, fine, 0.012);
    if (HAS_BUMPS > 0.5) normal = mapped(normal);

    vec3 toEye = normalize(EYE - place);
    float open = stuff.x;
    float smoothness = clamp(stuff.y * mix(1.0, fine / max(strength, 0.01) + 0.4, min(strength, 1.0) * 0.6), 0.0, 1.0);
    float sharpness = exp2(1.0 + smoothness * 9.0);
    float gloss = SHINE * smoothness * smoothness * (sharpness + 2.0) * 0.06;

    vec3 around = lightAround(normal);
    vec3 light = around * open;
    float rim = 1.0 - max(dot(normal, toEye), 0.0);
    vec3 shine = around * open * smoothness * 0.35 * rim * rim * rim * rim;

    float towardsSun = dot(normal, -SUN_WAY);
    if (towardsSun > 0.0) {
        float lit = sunlight(normal) * mix(open, 1.0, 0.6);
        light += SUN_COLOR * towardsSun * lit;
        shine += SUN_COLOR * lit * gloss * highlight(dot(normal, normalize(toEye - SUN_WAY)), sharpness);
    }
    for (int i = 0; i < LIGHT_COUNT; ++i) {
        vec3 way;
        vec3 lamp = LAMP(i, 1).rgb * lampReach(i, way);
        float slope = slopeTowards(way, normal);
        light += lamp * slope;
        shine += lamp * gloss * highlight(dot(normal, normalize(toEye + way)), sharpness) * step(0.001, slope);
    }

#ifdef SKINNED
    // Bodies stand out from the dark as they get far: a little light from the viewer, and a pale edge.
    float far = smoothstep(3.0, 16.0, distance(EYE, place));
    light += far * 0.55 * (1.0 - rim) * open;
    shine += far * vec3(0.16, 0.19, 0.22) * smoothstep(0.5, 0.95, rim) * open;
#endif

    vec3 seen = color * light + shine * mix(vec3(1.0), color, 0.3) + GLOW + ember;
    seen += base.rgb * base.rgb * stuff.z * 2.5;
    result = vec4(mix(developed(seen), FOG_COLOR, fogAt(place)), base.a);
#endif
}
