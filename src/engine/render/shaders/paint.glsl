// Painted wood and iron, which water has darkened as far up as it laps.
// keywords: _FOGOFF
// textures: _MainTex _WaveMask _DLC1WaveMask
// include: placed lit_parts water
BETWEEN vec3 within;
BETWEEN float above; // the water, in metres

#ifdef VERTEX
uniform vec4 _Hull_Color;
uniform vec4 _Roof_Color;

// Pure red corners take the hull's paint, pure green ones the roof's.
vec3 SurfaceColour() {
    vec3 own = vertexColour.rgb;
    float hull = step(0.9, own.r - own.g - own.b), roof = step(0.9, own.g - own.r - own.b);
    return mix(mix(own, _Hull_Color.rgb, hull), _Roof_Color.rgb, roof);
}
float Glow() { return 0.045; } // so that it shows in the darkest night

void main() {
    PlaceLit();
    within = vertexPosition;
    vec3 position = PlacedPosition();
    above = position.y - SurfaceAt(position.xz);
}
#else
// From 0 to 1. Its edge is as ragged as the last waves have left it, and the lowest part has not begun to dry.
float Wetness() {
    float along = within.z - within.x;
    float edge = 0.34 + 0.05 * sin(along * 3.1) + 0.035 * sin(along * 7.3 + 2.0) + 0.02 * sin(along * 17.0);
    return 0.6 * clamp((edge - above) * 40.0, 0.0, 1.0) + 0.4 * Fade(0.0, 0.25, above);
}

void main() {
    ShowLit(1.0, SmoothSunshine(shadowPlace));
    shown.rgb *= mix(vec3(1.0), vec3(0.55, 0.62, 0.7), Wetness() * air.a);
}
#endif
