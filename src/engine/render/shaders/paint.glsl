// keywords: _FOGOFF
// textures: _MainTex
// include: placed lit_parts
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

// Low light from ahead glances off what is seen at a slant: rails, roof and mast get a bright rim.
vec3 Rim() {
    vec3 towardsEye = normalize(cameraPosition.xyz - PlacedPosition());
    float slant = 1.0 - abs(dot(PlacedNormal(), towardsEye)), against = max(-dot(towardsEye, sunwards.xyz), 0.0);
    return sunColour.rgb * (slant * slant * against * against);
}

void main() {
    PlaceLit();
    vec3 colour = SurfaceColour();
    sunLight += (colour * colour * 2.5 + 0.2) * Rim();
}
#else
void main() { ShowLit(1.0, SmoothSunshine(shadowPlace)); }
#endif
