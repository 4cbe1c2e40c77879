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
    float low = clamp(direction.y * 9.0, 0.0, 1.0);
    float cover = smoothstep(0.5, 0.54, sky.r) * mix(low, 1.0, lowLight.a);
#ifdef STARS
    float clear = low * (1.0 - cover) * clamp(3.0 - 3.0 * _Cloudiness, 0.0, 1.0);
    light += Stars(direction.xz / (1.0 + abs(direction.y))) * clear;
    light += vec3(0.1, 0.6, 0.35) * (sky.b * direction.y);
#endif
    // Three tones with edges of their own give them a form.
    float tone = 0.3 + 0.2 * smoothstep(0.48, 0.5, sky.g) + 0.3 * smoothstep(0.6, 0.62, sky.g);
    vec3 cloud = skyLight.rgb * (0.6 + tone * 0.7) + sunColour.rgb * (tone * 0.82);
    cloud *= mix(1.0, 0.08 + tone * 0.26, _CloudDarkness);
    cloud += lowLight.rgb * (tone * 0.25 * (1.0 - lowLight.a * min(direction.y * 5.0, 1.0)));
    shown = vec4(sqrt(mix(light, cloud, cover * 0.92)), 1.0);
}
#endif
