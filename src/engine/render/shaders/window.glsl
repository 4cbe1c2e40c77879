// keywords: _FOGOFF
// textures: _MainTex
// include: placed lit_parts yielding
#ifdef VERTEX
uniform vec4 _Color;
uniform vec4 _Glass; // what panes look like by day; without it, they are half as bright as in the evening

vec3 SurfaceColour() {
    vec3 lit = vertexColour.rgb * _Color.rgb;
    return mix(mix(lit * 0.5, _Glass.rgb, _Glass.a), lit, evening);
}
float Glow() { return evening * 0.9; }
void main() { PlaceLit(); }
#else
void main() {
    GiveWay();
    ShowLit(1.0, Sunshine(shadowPlace));
}
#endif
