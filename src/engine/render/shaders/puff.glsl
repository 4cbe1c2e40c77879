// A lump of thick smoke with flat faces: some lie in the light, the others in the shade. Far away and by night it nearly
// has the colour of the sky.
// keywords: _FOGOFF
// include: placed
flat BETWEEN vec3 light;

#ifdef VERTEX
uniform vec4 _Color;

void main() {
    vec3 position = PlacedPosition();
    vec3 facing = PlacedNormal();
    vec3 own = vertexColour.rgb * _Color.rgb;
    vec3 way = position - cameraPosition.xyz, ray = normalize(way);
    // Even before the sun it shows its form.
    vec3 lit = normalize(sunwards.xyz - ray * (0.6 * dot(ray, sunwards.xyz)) + vec3(0.0, 0.3, 0.0));
    float sunny = smoothstep(-0.05, 0.4, dot(facing, lit));
    light = mix(skyLight.rgb, fogColour.rgb, 0.15) * (0.9 + 0.2 * facing.y);
    light += sunColour.rgb * (sunny * 0.6) + sideGlow.rgb * (sunny * 0.8);
    float below = Square(0.5 - 0.5 * facing.y); // where lamps and a burning horizon light it
    light += lowLight.rgb * (lowLight.a * below * 0.2) + LampLight(position, facing) * 0.35;
    light *= own * own * (1.0 - 0.55 * lowLight.a) * (1.0 - 0.4 * skyLight.a);
    float air = max(0.55 * smoothstep(50.0, 900.0, length(way)), 0.6 * skyLight.a) * (1.0 - 0.7 * lowLight.a);
    light = mix(light, SkyLight(normalize(vec3(ray.x, max(ray.y, 0.0), ray.z))), air);
    light = sqrt(mix(light, fogColour.rgb, Fog(position) * (1.0 - 2.5 * fog.w)));
    gl_Position = worldToClip * vec4(position, 1.0);
}
#else
void main() { shown = vec4(light, 1.0); }
#endif
