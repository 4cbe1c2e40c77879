// What stands in the way of the camera's look gives way, the nearer it is the more.
// blend: alpha
// queue: 2600
// keywords: _FOGOFF SWAYING WAVING
// textures: _MainTex
// include: placed lit_parts usual_parts
#ifdef FRAGMENT
uniform float _Clearance; // metres from the camera
void main() {
    float away = smoothstep(0.35 * _Clearance, _Clearance, 1.0 / gl_FragCoord.w);
    ShowLit(mix(0.2, 1.0, away), Sunshine(shadowPlace));
}
#endif
