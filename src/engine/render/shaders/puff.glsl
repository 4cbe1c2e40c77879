// A plume of thick smoke: one side of it lies in the light, the other in the shade, and at its end it
// thins out.
// blend: alpha
// queue: 3000
// keywords: _FOGOFF
// include: placed
flat BETWEEN vec3 light;
BETWEEN float opacity;

#ifdef VERTEX
uniform vec4 _Color;

void main() {
    vec3 position = PlacedPosition();
    vec3 facing = PlacedNormal();
    vec3 own = vertexColour.rgb * _Color.rgb;
    float sunny = smoothstep(-0.05, 0.35, dot(facing, normalize(sunwards.xyz + vec3(0.0, 0.3, 0.0))));
    float side = max(dot(facing.xz, sunwards.xz) * sideGlow.w * 0.7 + 0.3, 0.0);
    light = mix(groundLight.rgb, skyLight.rgb, facing.y * 0.5 + 0.5) * 0.85;
    light += sunColour.rgb * (sunny * 0.7) + sideGlow.rgb * (side * side);
    light *= 1.0 - 0.35 * skyLight.a; // by night it is dark
    float below = Square(0.5 - 0.5 * facing.y); // where lamps and a burning horizon light it
    light += lowLight.rgb * (lowLight.a * below * 0.2) + LampLight(position, facing) * (below * below * 1.6);
    light *= own * own * (1.0 - 0.45 * lowLight.a);
    light = mix(light, fogColour.rgb, Fog(position) * (1.0 - 2.5 * fog.w));
    light = sqrt(light);
    opacity = vertexColour.a;
    gl_Position = worldToClip * vec4(position, 1.0);
}
#else
void main() { shown = vec4(light, opacity); }
#endif
