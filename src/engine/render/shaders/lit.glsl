// keywords: _FOGOFF SWAYING WAVING
// textures: _MainTex
// include: placed lit_parts usual_parts
#ifdef FRAGMENT
void main() { ShowLit(1.0, Sunshine(shadowPlace)); }
#endif
