// What drifts across the sky, coarsely. r: how thick clouds are, 0.5 at their edge, g: how much light falls on them,
// b: northern lights.
// include: full_screen
#ifdef FRAGMENT
uniform float _AuroraAmount;
uniform float _Cloudiness;
uniform float _WindSpeed;

float Grain(vec2 corner) {
    vec2 mixed = fract(mod(corner, 16.0) * 0.1031);
    mixed += dot(mixed, mixed.yx + 33.33);
    return fract((mixed.x + mixed.y) * mixed.x);
}

// Triangles over a plane, whose corners lie at heights by chance.
float Facets(vec2 at) {
    vec2 skewed = at + (at.x + at.y) * 0.366;
    vec2 corner = floor(skewed), within = skewed - corner;
    vec2 nearer = within.x > within.y ? vec2(1.0, 0.0) : vec2(0.0, 1.0);
    float high = max(within.x, within.y), low = min(within.x, within.y);
    return Grain(corner) * (1.0 - high) + Grain(corner + nearer) * (high - low) + Grain(corner + 1.0) * low;
}

// Puffs side by side, with notches between them, on something broad.
float Thickness(vec2 at) { return Facets(at) * 0.62 + max(Facets(at * 2.3 + 5.0), Facets(at * 2.3 + 9.5)) * 0.38; }

void main() {
    vec3 direction = normalize(cameraAhead.xyz + toRightEdge.xyz * (place.x * 2.0 - 1.0) +
                               toTopEdge.xyz * (place.y * 2.0 - 1.0));
    vec2 overhead = direction.xz / (max(direction.y, 0.0) + 0.45);
    vec2 at = overhead * 2.4 + cameraPosition.w * 0.00462 + _WindSpeed * 0.1;
    // Bent, or their edges would run side by side.
    at += (vec2(Facets(at.yx * 0.5 + 3.0), Facets(at.yx * 0.5 + 7.0)) - 0.5) * 0.6;
    float thickness = Thickness(at);
    vec2 lightwards = sunwards.xz * 0.5 - normalize(overhead);
    float lit = 0.5 + (thickness - Thickness(at + lightwards * 0.3)) * 2.0;
    float edge = 0.73 - _Cloudiness * 0.5;
    edge += lowLight.a * smoothstep(0.16, 0.03, direction.y) * 0.75; // dark ones end above the horizon
    float curtain = sin(overhead.x * 3.0 + sin(overhead.y * 2.0 + cameraPosition.w * 0.1) * 2.0);
    shown = vec4((thickness - edge) * 3.0 + 0.5, lit, Square(Square(Square(curtain))) * _AuroraAmount, 1.0);
}
#endif
