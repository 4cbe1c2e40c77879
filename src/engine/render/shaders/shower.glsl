// Rain that hangs from dark clouds, far away.
// include: placed ceiling_parts
BETWEEN vec4 colour;

#ifdef VERTEX
void main() {
    vec3 towards = TowardsCorner();
    float away = length(towards.xz);
    vec2 ahead = towards.xz / away;
    towards.xz += vec2(-ahead.y, ahead.x) * (0.7 * vertexPosition.y); // slants like the rain around the eye
    gl_Position = worldToClip * vec4(cameraPosition.xyz + towards, 1.0);
    vec3 light = skyLight.rgb * 0.3 + SkyLight(vec3(ahead.x, 0.05, ahead.y)) * 0.12;
    float seen = smoothstep(900.0, 1500.0, away) * Fade(3500.0, 4000.0, away);
    float thickness = Square(max(-dot(vertexNormal.xz, ahead), 0.0));
    colour = vec4(sqrt(light), 0.95 * seen * thickness * vertexColour.a * lowLight.a * zenith.w);
}
#else
void main() { shown = colour; }
#endif
