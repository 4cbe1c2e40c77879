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
uniform vec4 _MainTex_Offset;

void main() {
    vec3 position = PlacedPosition();
    colour = vertexColour * _Color;
    colour.a *= _Alpha;
    uv = vertexUv + _MainTex_Offset.xy;
    haze = Fog(position);
    gl_Position = worldToClip * vec4(position, 1.0);
}
#else
uniform sampler2D picture;

void main() {
    shown = texture(picture, uv) * colour;
    shown.rgb = mix(shown.rgb, sqrt(fogColour.rgb), haze);
}
#endif
