// blend: alpha
// queue: 3000
// depth: read
// sides: both
// keywords: _FOGOFF
// include: placed
BETWEEN vec4 colour;
BETWEEN vec2 uv;
BETWEEN float haze;

#ifdef VERTEX
uniform vec4 _Color;
uniform float _Alpha;
uniform float _Shade; // from 0, as bright as it is, to 1, as bright as the light around it
uniform float _NearFade; // metres from the eye at which it begins to fade
uniform float _NeutralAmount;
uniform vec4 _MainTex_Offset;

void main() {
    vec3 position = PlacedPosition();
    colour = vertexColour * _Color;
    colour.rgb = mix(colour.rgb, vec3(dot(colour.rgb, vec3(0.3, 0.59, 0.11))), _NeutralAmount);
    colour.a *= _Alpha;
    vec3 light = skyLight + sunColour * 0.7 + LampLight(position, vec3(0.0, 1.0, 0.0));
    colour.rgb *= mix(vec3(1.0), sqrt(min(light, 1.0)), _Shade);
    uv = vertexUv + _MainTex_Offset.xy;
    haze = Fog(position);
    gl_Position = worldToClip * vec4(position, 1.0);
    colour.a *= clamp(gl_Position.w / max(_NearFade, 0.001) - 0.2, 0.0, 1.0);
}
#else
uniform sampler2D picture;

void main() {
    shown = texture(picture, uv) * colour;
    shown.rgb = mix(shown.rgb, sqrt(fogColour), haze);
}
#endif
