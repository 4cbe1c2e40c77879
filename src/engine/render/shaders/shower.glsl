// Rain and scraps that hang from dark clouds, far away.
// include: placed ceiling_parts
BETWEEN vec4 colour;

#ifdef VERTEX
void main() {
    vec3 towards = TowardsCorner();
    float away = length(towards.xz);
    vec2 ahead = towards.xz / away;
    towards.xz += vec2(-ahead.y, ahead.x) * (0.7 * vertexPosition.y); // slants like the rain around the eye
    gl_Position = worldToClip * vec4(cameraPosition.xyz + towards, 1.0);
    vec3 light = skyLight.rgb * 0.2 + SkyLight(vec3(ahead.x, 0.05, ahead.y)) * 0.1;
    float seen = smoothstep(1100.0, 2000.0, away) * Fade(3500.0, 4000.0, away);
    float thickness = smoothstep(0.3, 1.0, -dot(vertexNormal.xz, ahead)); // none at the sides, which have few corners
    colour = vec4(sqrt(light), seen * thickness * vertexColour.a * lowLight.a * zenith.w);
}
#else
void main() { shown = colour; }
#endif
