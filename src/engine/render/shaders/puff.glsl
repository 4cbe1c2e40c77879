// A lump of smoke with flat faces, hardly brighter in the light than in the shade. What lies behind it shines through,
// and it has much of the colour of the sky.
// blend: alpha
// queue: 2600
// keywords: _FOGOFF
// include: placed
flat BETWEEN vec4 colour;

#ifdef VERTEX
uniform vec4 _Color;

void main() {
    vec3 position = PlacedPosition();
    vec3 facing = PlacedNormal();
    vec4 own = vertexColour * _Color;
    vec3 way = position - cameraPosition.xyz, ray = normalize(way);
    // Even before the sun it shows its form.
    vec3 lit = normalize(sunwards.xyz - ray * (0.6 * dot(ray, sunwards.xyz)) + vec3(0.0, 0.3, 0.0));
    float sunny = smoothstep(-0.05, 0.4, dot(facing, lit));
    vec3 light = mix(skyLight.rgb, fogColour.rgb, 0.15) * (0.95 + 0.1 * facing.y);
    light += sunColour.rgb * (0.15 + sunny * 0.3) + sideGlow.rgb * (0.1 + sunny * 0.4);
    float below = Square(0.5 - 0.5 * facing.y); // where lamps and a burning horizon light it
    light += lowLight.rgb * (lowLight.a * below * 0.2) + LampLight(position, facing) * 0.35;
    light *= own.rgb * own.rgb * (1.0 - 0.55 * lowLight.a) * (1.0 - 0.4 * skyLight.a);
    float air = max(mix(0.35, 0.55, smoothstep(50.0, 900.0, length(way))), 0.6 * skyLight.a) * (1.0 - 0.7 * lowLight.a);
    light = mix(light, SkyLight(normalize(vec3(ray.x, max(ray.y, 0.0), ray.z))), air);
    colour = vec4(sqrt(mix(light, fogColour.rgb, Fog(position) * (1.0 - 2.5 * fog.w))), own.a);
    gl_Position = worldToClip * vec4(position, 1.0);
}
#else
void main() { shown = colour; }
#endif
