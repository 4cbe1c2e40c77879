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
    // Light from a burning horizon shines through the drops before it, most where they are thrown highest.
    vec3 burning = lowLight * darkClouds * Clearing(vec3(normalize(position.xz - cameraPosition.xz), 0.0).xzy);
    vec3 light = (WhiteWaterLight(position) + burning * (0.12 * vertexUv.y)) * (1.05 - 0.2 * nightfall);
    colour = vec4(vertexColour.rgb * light, vertexColour.a);
    fromMiddle = vertexUv * 2.0 - 1.0;
    gl_Position = worldToClip * vec4(position, 1.0);
    colour.a *= clamp(gl_Position.w * 0.25 - 0.2, 0.0, 1.0); // none veils the eye
}
#else
void main() {
    float round = max(1.0 - dot(fromMiddle, fromMiddle), 0.0);
    vec2 away = abs(fromMiddle);
    float thick = 2.4 * colour.a * (1.0 - max(away.x + 0.65 * away.y, away.y));
    // The mask is brightest in the middle of each drop that a piece can fall into.
    float water = 1.1 * thick + texture(_FoamMask, fromMiddle * vec2(0.3, 0.15) + colour.a * 0.3).r - 1.15;
    vec3 shade = mix(vec3(0.5, 0.72, 0.78), vec3(1.0), 0.5 + 0.5 * fromMiddle.y);
    float mist = 0.25 * round * round * colour.a;
    shown = vec4(colour.rgb * shade, 0.8 * max(clamp(water * 7.0, 0.0, 1.0), mist));
}
#endif
