// keywords: STARS
// depth: read
BETWEEN vec3 farAway;

#ifdef VERTEX
void main() {
    vec2 corner = vec2(float(gl_VertexID & 1), float(gl_VertexID >> 1)) * 4.0 - 1.0;
    farAway = cameraAhead.xyz + toRightEdge.xyz * corner.x + toTopEdge.xyz * corner.y;
    gl_Position = vec4(corner, 1.0, 1.0);
}
#else
uniform sampler2D drifting; // see clouds
uniform float _Cloudiness;
uniform float _CloudDarkness;

#ifdef STARS
float Stars(vec2 overhead) {
    overhead *= 200.0;
    vec2 cell = fract(floor(overhead) * 0.1031);
    cell += dot(cell, cell.yx + 33.33);
    float isStar = step(0.992, fract((cell.x + cell.y) * cell.x));
    return isStar * smoothstep(0.35, 0.1, length(fract(overhead) - 0.5));
}
#endif

void main() {
    vec3 direction = normalize(farAway);
    vec3 light = SkyLight(direction);
    light += sunColour.rgb * (smoothstep(0.9993, 0.9996, dot(direction, sunwards.xyz)) * 2.0 * Square(sunColour.a));

    vec4 sky = texture(drifting, gl_FragCoord.xy * pixel.xy);
    float edge = 0.62 - _Cloudiness * 0.6;
    float low = clamp(direction.y * 9.0, 0.0, 1.0);
    float cover = smoothstep(edge, edge + 0.07 + _Cloudiness * 0.25, sky.r) * low;
#ifdef STARS
    float clear = low * (1.0 - cover) * clamp(3.0 - 3.0 * _Cloudiness, 0.0, 1.0);
    light += Stars(direction.xz / (1.0 + abs(direction.y))) * clear;
    light += vec3(0.1, 0.6, 0.35) * (sky.b * direction.y);
#endif
    float core = 1.0 - (sky.r - edge) * 0.8; // light doesn't get through where they are thick
    vec3 cloud = (skyLight.rgb * 1.1 + sunColour.rgb * (0.15 + 0.95 * sky.g)) * (core * (1.0 - _CloudDarkness * 0.75));
    shown = vec4(sqrt(mix(light, cloud, cover * 0.92)), 1.0);
}
#endif
