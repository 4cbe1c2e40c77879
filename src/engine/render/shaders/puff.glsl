// A plume of thick smoke: one side of it lies in the light, the other in the shade, and at its end it
// thins out.
// blend: alpha
// queue: 3000
// keywords: _FOGOFF
// include: placed
flat BETWEEN vec3 light;
BETWEEN float opacity;
BETWEEN float inside; // its outline

#ifdef VERTEX
uniform vec4 _Color;

void main() {
    vec3 position = PlacedPosition();
    vec3 facing = PlacedNormal();
    vec3 own = vertexColour.rgb * _Color.rgb;
    vec3 ray = normalize(position - cameraPosition.xyz);
    // Even before the sun it shows its form.
    vec3 lit = normalize(sunwards.xyz - ray * (0.6 * dot(ray, sunwards.xyz)) + vec3(0.0, 0.1, 0.0));
    float sunny = smoothstep(-0.1, 0.2, dot(facing, lit));
    float side = max(dot(facing.xz, sunwards.xz) * sideGlow.w * 0.7 + 0.3, 0.0);
    light = mix(groundLight.rgb, skyLight.rgb, facing.y * 0.5 + 0.5) * (0.65 + 0.4 * max(sunwards.y, 0.0));
    light += sunColour.rgb * (sunny * 0.8) + sideGlow.rgb * (side * side);
    light *= 1.0 - 0.35 * skyLight.a; // by night it is dark
    float below = Square(0.5 - 0.5 * facing.y); // where lamps and a burning horizon light it
    light += lowLight.rgb * (lowLight.a * below * 0.2) + LampLight(position, facing) * 0.5;
    light *= own * own * (1.0 - 0.45 * lowLight.a);
    light = mix(light, fogColour.rgb, Fog(position) * (1.0 - 2.5 * fog.w));
    light = sqrt(light);
    opacity = vertexColour.a;
    inside = vertexUv.x;
    gl_Position = worldToClip * vec4(position, 1.0);
}
#else
void main() { shown = vec4(light, opacity * clamp(inside / max(fwidth(inside), 1.2 - 1.2 * opacity), 0.0, 1.0)); }
#endif
