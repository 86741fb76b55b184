// Darkens the corners of the picture and gives it the grain of film.
in vec2 onScreen;

out vec4 result;

void main() {
    float corner = smoothstep(0.35, 1.6, length(onScreen * vec2(1.0, 0.85)));
    float grain = hash(gl_FragCoord.xy + fract(TIME) * 61.0) - 0.5;
    result = vec4(vec3(1.0 - corner * item[0].x + grain * 0.05), 1.0);
}
