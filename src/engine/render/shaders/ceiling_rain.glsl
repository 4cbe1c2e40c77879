// Rain that hangs from dark clouds, far away.
// include: placed
BETWEEN vec4 colour;

#ifdef VERTEX
const float side = 8800.0;

void main() {
    vec2 way = vertexUv + instanceRow0.xz;
    way -= side * round(way / side);
    vec3 towards = vec3(vertexPosition.xz - vertexUv + way, vertexPosition.y + instanceRow0.y).xzy;
    gl_Position = worldToClip * vec4(cameraPosition.xyz + towards, 1.0);
    float away = length(way), thick = dot(vertexNormal.xz, -normalize(towards.xz));
    vec3 light = skyLight.rgb * 0.3 + 0.12 * SkyLight(vec3(normalize(towards.xz), 0.05).xzy);
    float seen = smoothstep(900.0, 1500.0, away) * smoothstep(4300.0, 3800.0, away);
    colour = vec4(sqrt(light), seen * Square(max(thick, 0.0)) * vertexColour.a * 0.95 * lowLight.a);
}
#else
void main() { shown = colour; }
#endif
