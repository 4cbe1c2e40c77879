BETWEEN vec4 colour;
BETWEEN vec2 uv;

#ifdef VERTEX
layout(location = 0) in vec2 vertexPosition;
layout(location = 2) in vec4 vertexColour;
layout(location = 3) in vec2 vertexUv;

uniform vec4 _MainTex_Offset;

void PlaceOnCanvas(vec2 position) {
    colour = vertexColour;
    uv = vertexUv + _MainTex_Offset.xy;
    gl_Position = vec4(position * pixel.xy * 2.0 - 1.0, 0.0, 1.0);
}
#else
uniform sampler2D picture;
#ifdef MASKED
uniform sampler2D mask;
uniform vec4 maskArea; // left, bottom, right, top in pixels
#endif

void ShowOnCanvas(vec4 texel) {
    float opacity = colour.a;
#ifdef MASKED
    opacity *= texture(mask, (gl_FragCoord.xy - maskArea.xy) / (maskArea.zw - maskArea.xy)).a;
#endif
#ifdef GLYPHS
    shown = vec4(colour.rgb * texel.a, texel.a) * opacity;
#elif defined(PREMULTIPLIED)
    shown = vec4(texel.rgb * colour.rgb, texel.a) * opacity;
#else
    shown = vec4(texel.rgb * colour.rgb * texel.a, texel.a) * opacity;
#endif
}
#endif
