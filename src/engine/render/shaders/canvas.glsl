// blend: alpha
BETWEEN vec4 colour;
BETWEEN vec2 uv;

#ifdef VERTEX
layout(location = 0) in vec2 vertexPosition;
layout(location = 2) in vec4 vertexColour;
layout(location = 3) in vec2 vertexUv;

uniform vec4 _MainTex_Offset;
uniform vec2 pixelSize; // as a share of the screen

void main() {
    colour = vertexColour;
    uv = vertexUv + _MainTex_Offset.xy;
    gl_Position = vec4(vertexPosition * pixelSize * 2.0 - 1.0, 0.0, 1.0);
}
#else
uniform sampler2D picture;
#ifdef MASKED
uniform sampler2D mask;
uniform vec4 maskArea; // left, bottom, right, top in pixels
#endif

void main() {
    vec4 texel = texture(picture, uv);
#ifdef GLYPHS
    texel.rgb = vec3(1.0);
#endif
    shown = texel * colour;
#ifdef MASKED
    shown.a *= texture(mask, (gl_FragCoord.xy - maskArea.xy) / (maskArea.zw - maskArea.xy)).a;
#endif
}
#endif
