// What can fade, dissolve, turn grey or glow, and is seen through the water that it swims in.
// blend: alpha
// queue: 2600
// keywords: _FOGOFF
// textures: _MainTex _WaveMask _DLC1WaveMask
// include: placed lit_parts water
BETWEEN vec3 within;
BETWEEN float above; // the water, in metres
BETWEEN float slant; // metres that a look goes through the water for each one that it goes down

#ifdef VERTEX
uniform float _Murk;
uniform vec4 _Color;
uniform float _GlowStrength;
uniform float _NeutralAmount;
uniform float _CrackExpansion;

vec3 SurfaceColour() {
    vec3 own = vertexColour.rgb * _Color.rgb;
    return mix(own, vec3(dot(own, vec3(0.3, 0.59, 0.11))), _NeutralAmount);
}
float Glow() { return _GlowStrength + _CrackExpansion; }

// What lies under water is drawn as near as the surface that it is seen through, so that the sea does not hide it, but
// a hull does. What lies higher comes first.
void RaiseToSurface(vec3 position) {
    vec3 ray = position - cameraPosition;
    float height = position.y - above;
    if (cameraPosition.y <= height) return;
    vec3 surface = cameraPosition + ray * ((height - cameraPosition.y) / ray.y);
    height = SurfaceAt(surface.xz) + 0.1 + 0.004 * length(ray) + 0.01 * max(above, -10.0);
    float share = clamp((height - cameraPosition.y) / ray.y, 0.05, 1.0);
    vec4 seen = worldToClip * vec4(cameraPosition + ray * share, 1.0);
    gl_Position.z = seen.z / seen.w * gl_Position.w;
}

void main() {
    within = vertexPosition;
    PlaceLit();
    vec3 position = PlacedPosition();
    above = position.y - SurfaceAt(position.xz);
    vec3 ray = position - cameraPosition;
    slant = min(length(ray) / max(-ray.y, 1.0), 5.0);
    if (_Murk > 0.0 && above < 0.0) RaiseToSurface(position);
}
#else
uniform float _Opacity;
uniform float _Alpha;
uniform float _IceOpacity;
uniform float _DissolveAmount;
uniform float ArtificialRefractAmount;
uniform float _Murk; // metres of water in which it vanishes; 0 hides what is below the surface
uniform float _NearFade; // metres from the camera within which it gives way to what is behind it

// Right before a lamp, a body keeps its colour and its faces.
vec3 Bearable(vec3 colour) {
    float peak = max(colour.r, max(colour.g, colour.b));
    return peak < 0.7 ? colour : colour * ((1.0 - 0.3 * exp((0.7 - peak) * 1.8)) / peak);
}

void main() {
    // Small cells vanish one after the other.
    vec3 cell = floor(within * 9.0);
    float grain = fract(sin(dot(cell, vec3(12.99, 78.23, 37.72))) * 43758.55);
    float left = step(_DissolveAmount, grain * 0.98 + 0.01);
    float opacity = _Opacity * _Alpha * _IceOpacity * left * (1.0 - ArtificialRefractAmount * 0.8);
    opacity *= 0.3 + 0.7 * smoothstep(0.4 * _NearFade, _NearFade + 0.01, 1.0 / gl_FragCoord.w);
    ShowLit(opacity, Sunshine(shadowPlace));
    shown.rgb = Bearable(shown.rgb);
    if (_Murk <= 0.0) return;
    // Foam laps at the body, here and there.
    float lap = sin(within.z * 2.3 + 1.9 * time) + sin(within.z * 5.1 + within.x * 3.0 - 2.7 * time);
    float foam = min(0.22, fwidth(above) * 3.0) * (0.5 + 0.5 * lap);
    if (abs(above - 0.03 * lap) < foam) shown.rgb = sqrt(skyLight + sunColour * 0.5) * 0.9;
    if (above < 0.0) {
        float clear = max(1.0 + above * slant * 0.6 / _Murk, 0.0);
        shown = vec4(shown.rgb * (0.25 + 0.35 * clear), shown.a * clear * 0.75);
    }
}
#endif
