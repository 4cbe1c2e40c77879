// Water that flies: whole pieces with crisp edges, which tear open and fall into flecks as their opacity goes down.
// blend: alpha
// queue: 3000
// depth: read
// sides: both
// keywords: _FOGOFF
// textures: _FoamMask
// include: placed white_water
BETWEEN vec4 colour;
BETWEEN vec2 fromMiddle;

#ifdef VERTEX
void main() {
    vec3 position = PlacedPosition();
    colour = vec4(vertexColour.rgb * WhiteWaterLight(position), vertexColour.a);
    fromMiddle = vertexUv * 2.0 - 1.0;
    gl_Position = worldToClip * vec4(position, 1.0);
    colour.a *= clamp(gl_Position.w * 0.25 - 0.2, 0.0, 1.0); // none veils the eye
}
#else
uniform sampler2D _FoamMask; // brightest in the middle of each drop that a piece can fall into

void main() {
    float thick = 1.9 * colour.a * (1.0 - dot(fromMiddle, fromMiddle));
    float drops = texture(_FoamMask, fromMiddle * 0.5).r;
    float water = thick + drops - 1.0;
    shown = vec4(colour.rgb * mix(vec3(0.6, 0.8, 0.86), vec3(1.0), min(water * 2.5, 1.0)), clamp(water * 7.0, 0.0, 1.0));
}
#endif
