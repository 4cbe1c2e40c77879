// The underside of one heavy cover of clouds.
// include: placed
BETWEEN vec4 colour;
flat BETWEEN vec3 plane; // that can just be made out in the round form

#ifdef VERTEX
uniform float _CloudDarkness;
uniform float _Lightning;

// Leads from the eye to the corner, and to the middle of what moves along with it, after all the way that the clouds
// have drifted. They are there again and again.
vec3 TowardsCorner() {
    vec2 drift = vertexUv + instanceRow0.xz;
    drift = drift - instanceRow0.w * round(drift / instanceRow0.w) - vertexUv;
    return vertexPosition + vec3(drift.x, instanceRow0.y, drift.y);
}

// Light comes from below the far edge, and through where the clouds are thin.
vec3 LightOf(vec3 ahead, float away, float thin) {
    float onward = dot(vertexNormal.xz, normalize(ahead.xz));
    vec3 light = skyLight.rgb * max(0.75 + 0.9 * thin * thin + 2.2 * onward, 0.3);
    light += sunColour.rgb * 0.3;
    vec3 nightly = vec3(0.55, 0.95, 1.6) * (0.5 + 0.25 * lowLight.a); // by night they are darker than the sky, and blue
    light *= mix(nightly, vec3(1.0), smoothstep(0.05, 0.3, skyLight.b));
    light *= mix(vec3(1.0), vec3(0.31, 0.3, 0.36), _CloudDarkness) * (0.6 + 0.5 * smoothstep(500.0, 3000.0, away));
    float sunny = 0.5 + 0.5 * dot(ahead.xz, sunwards.xz);
    float lit = max(onward * 1.2 + 0.1 * thin, 0.0) * mix(0.25, 1.0, smoothstep(300.0, 3500.0, away));
    light += lowLight.rgb * (lowLight.a * lit * (0.25 + 0.75 * sunny));
    return light + vec3(1.1, 1.25, 1.7) * (_Lightning * thin * thin);
}

void main() {
    vec3 towards = TowardsCorner(), ahead = normalize(towards);
    gl_Position = worldToClip * vec4(cameraPosition.xyz + towards, 1.0);
    float away = length(towards.xz), thin = 1.0 - vertexColour.r;
    vec3 light = mix(LightOf(ahead, away, thin), SkyLight(ahead), 0.15 * smoothstep(1500.0, 4600.0, away));
    float angle = atan(ahead.x, ahead.z), torn = 0.5 + 0.3 * sin(angle * 17.0) + 0.2 * sin(angle * 41.0 + 1.0);
    float edge = min(4200.0 + 900.0 * torn - 500.0 * thin - 1000.0 * Clearing(ahead), 4700.0);
    float cover = clamp(zenith.w * 3.0 - 2.0 * thin, 0.0, 1.0); // comes in where it is thick
    colour = vec4(sqrt(light), cover * Fade(edge - 350.0, edge, away));
    plane = colour.rgb;
}
#else
void main() { shown = vec4(mix(colour.rgb, plane, 0.12), colour.a); }
#endif
