// A film that lies where the red of a mask is missing.
// blend: alpha
// queue: 2470
// depth: read
// sides: both
// keywords: _FOGOFF
// include: placed
BETWEEN vec2 uv;
BETWEEN vec3 position;

#ifdef VERTEX
void main() {
    position = PlacedPosition();
    uv = vertexUv;
    gl_Position = worldToClip * vec4(position, 1.0);
}
#else
uniform sampler2D _RenderTexture;
uniform vec4 _Color;
uniform float _Opacity;
uniform float _GlobalOozeFade;

void main() {
    float covered = 1.0 - texture(_RenderTexture, uv).r;
    float shimmer = sin(position.x * 0.9 + cameraPosition.w) * sin(position.z * 0.8 - cameraPosition.w * 0.7);
    vec3 light = _Color.rgb * _Color.rgb * (skyLight.rgb + sunColour.rgb * 0.5) * (1.0 + shimmer * 0.25);
    float edge = smoothstep(0.25, 0.5, covered) * (1.0 - _GlobalOozeFade);
    shown = vec4(sqrt(mix(light, fogColour.rgb, Fog(position))), edge * _Opacity * 0.9);
}
#endif
