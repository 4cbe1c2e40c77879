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
void main() { PlaceLit(); }
#else
void main() { ShowLit(1.0, SmoothSunshine(shadowPlace)); }
#endif
