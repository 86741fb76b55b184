in vec4 vertex;
in vec3 normal;
in vec4 colour;
in vec4 uv0;
in vec4 uv1;  // openness, smoothness, glow, cloth
in vec4 uv2;  // strength of the fine patterns
#ifdef SKINNED
in vec4 blendIndices;
in vec4 blendWeights;
uniform vec4 bones[291];  // three rows for each of 96 and the object itself
#endif

out vec3 place;
out vec3 facing;
out vec2 picture;
out vec2 detail;
out vec4 paint;
out vec4 stuff;
out vec4 grain;

void main() {
    vec4 rowX = PLACE_X, rowY = PLACE_Y, rowZ = PLACE_Z;
#ifdef SKINNED
    ivec4 first = ivec4(blendIndices + 0.5) * 3;
    rowX = bones[first.x] * blendWeights.x + bones[first.y] * blendWeights.y;
    rowY = bones[first.x + 1] * blendWeights.x + bones[first.y + 1] * blendWeights.y;
    rowZ = bones[first.x + 2] * blendWeights.x + bones[first.y + 2] * blendWeights.y;
#endif
    vec4 own = vec4(vertex.xyz, 1.0);
    place = vec3(dot(rowX, own), dot(rowY, own), dot(rowZ, own));
    // Right for uneven scales too, but for the length.
    facing = vec3(dot(cross(rowY.xyz, rowZ.xyz), normal), dot(cross(rowZ.xyz, rowX.xyz), normal),
                  dot(cross(rowX.xyz, rowY.xyz), normal));
    if (dot(cross(rowX.xyz, rowY.xyz), rowZ.xyz) < 0.0) facing = -facing;
    picture = uv0.xy * PICTURE_PLACE.xy + PICTURE_PLACE.zw;
    detail = uv0.xy;
    paint = colour;
    stuff = uv1;
    grain = uv2;
    gl_Position = VIEW_PROJECTION * vec4(place, 1.0) + WHOLE;
#ifdef OUTLINE
    vec4 ahead = VIEW_PROJECTION * vec4(place + normalize(facing) * 0.01, 1.0);
    vec2 way = (ahead.xy / ahead.w - gl_Position.xy / gl_Position.w) * SCREEN;
    gl_Position.xy += way / max(length(way), 0.0001) * LINE_WIDTH * 2.0 / SCREEN * gl_Position.w;
#endif
}
