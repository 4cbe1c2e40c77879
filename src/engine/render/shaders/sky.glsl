// depth: read
BETWEEN vec3 farAway;

#ifdef VERTEX
void main() {
    vec2 corner = vec2(float(gl_VertexID & 1), float(gl_VertexID >> 1)) * 4.0 - 1.0;
    farAway = cameraAhead.xyz + toRightEdge.xyz * corner.x + toTopEdge.xyz * corner.y;
    gl_Position = vec4(corner, 1.0, 1.0);
}
#else
uniform float _Cloudiness;
uniform float _CloudDarkness;
uniform float _AuroraAmount;
uniform float _WindSpeed;

float Grain(vec2 cell) {
    vec2 mixed = fract(cell * 0.1031);
    mixed += dot(mixed, mixed.yx + 33.33);
    return fract((mixed.x + mixed.y) * mixed.x);
}

float Puffs(vec2 place) {
    vec2 cell = floor(place), within = place - cell;
    within = within * within * (3.0 - 2.0 * within);
    float low = mix(Grain(cell), Grain(cell + vec2(1.0, 0.0)), within.x);
    return mix(low, mix(Grain(cell + vec2(0.0, 1.0)), Grain(cell + vec2(1.0)), within.x), within.y);
}

void main() {
    vec3 direction = normalize(farAway);
    vec3 light = SkyLight(direction);
    float night = clamp(1.0 - skyLight.b * 5.0, 0.0, 1.0);

    float disc = dot(direction, sunwards.xyz);
    light += sunColour.rgb * smoothstep(0.9993, 0.9996, disc) * 2.0;

    vec2 overhead = direction.xz / (abs(direction.y) + 0.12);
    vec2 drift = overhead * 1.6 + cameraPosition.w * 0.004 + _WindSpeed * 0.1;
    float clouds = Puffs(drift) * 0.6 + Puffs(drift * 2.3 + 7.0) * 0.4;
    float cover = smoothstep(0.78 - _Cloudiness * 0.85, 0.95 - _Cloudiness * 0.45, clouds) * clamp(direction.y * 6.0, 0.0, 1.0);
    vec3 cloud = (skyLight.rgb * 1.1 + sunColour.rgb * 0.7) * (1.0 - _CloudDarkness * 0.75);
    cloud *= 1.0 + (clouds - 0.5) * _Cloudiness; // a closed sky has folds
    light = mix(light, cloud, cover * 0.85);

    vec2 starCell = floor(overhead * 60.0);
    float star = step(0.992, Grain(starCell)) * smoothstep(0.35, 0.1, length(fract(overhead * 60.0) - 0.5));
    light += star * night * (1.0 - cover) * clamp(direction.y * 4.0, 0.0, 1.0);

    float curtain = sin(overhead.x * 3.0 + sin(overhead.y * 2.0 + cameraPosition.w * 0.1) * 2.0);
    light += vec3(0.1, 0.6, 0.35) * (_AuroraAmount * night * pow(abs(curtain), 8.0) * direction.y);
    shown = vec4(sqrt(light), 1.0);
}
#endif
