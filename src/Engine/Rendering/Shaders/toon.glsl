// Dusk toon: the light on one point of a surface. It is added in linear space; the result is ready for a plain frame buffer.
uniform vec4 u_base;
uniform vec4 u_surface;                    // glow, scenery, alpha cut-off, 1 when opaque
uniform vec4 u_wash;                       // laid over windows
uniform vec3 u_eye;
uniform vec3 u_key_direction;
uniform vec3 u_key;
uniform vec3 u_sky;
uniform vec3 u_equator;
uniform vec3 u_ground;
uniform vec3 u_rim_direction;
uniform vec3 u_rim;
uniform vec3 u_fog;
uniform vec4 u_fog_shape;                  // start; then the rates of linear, exponential and squared fog
uniform float u_colourfulness;             // 0 in a flashback
uniform int u_lamp_count;
uniform vec4 u_lamps[8];                   // in pairs: place and 1 / range, colour

vec4 shade(vec4 albedo, float ao, vec3 world, vec3 N)
{
    albedo.rgb = mix(albedo.rgb, u_wash.rgb, u_wash.a);
    vec3 to_eye = u_eye - world;
    float dist = length(to_eye);

    // Without cast shadows, deep corners lose some of the key light too.
    float nl = dot(N, u_key_direction);
    float person = 1.0 - u_surface.y;
    float key = 0.62 * smoothstep(-0.12 - 0.3 * person, 0.28 + 0.22 * person, nl) + 0.38 * smoothstep(0.1, 0.9, nl);
    vec3 ambient = mix(u_equator, N.y > 0.0 ? u_sky : u_ground, abs(N.y));
    ambient = mix(ambient, ambient.ggg * vec3(1.1, 0.9, 0.8), 0.5 * person);     // a blue room would turn skin grey
    vec3 light = ambient * ao + u_key * (key * mix(0.45, 1.0, ao));

    vec3 lamps = vec3(0.0);
    for (int i = 0; i < 4; i++)
    {
        if (i >= u_lamp_count) break;
        vec3 d = u_lamps[2 * i].xyz - world;
        float r2 = max(dot(d, d), 1e-6);
        float inverse = inversesqrt(r2);
        float f = max(0.0, 1.0 - r2 * inverse * u_lamps[2 * i].w);
        lamps += u_lamps[2 * i + 1].rgb * (f * f * smoothstep(-0.35, 0.7, dot(N, d) * inverse));
    }

    // People get a warm fill from the camera, as on a film set, so that a face can be read in every light.
    // What bounces once more takes the surface's own colour: shade on skin is red, not grey.
    float facing = min(abs(dot(N, to_eye)) / dist, 1.0);
    float brightness = dot(u_key + 2.0 * u_sky, vec3(0.3, 0.55, 0.15));
    float wanting = max(0.0, 1.0 - lamps.g);
    light += vec3(1.0, 0.80, 0.64) * (person * facing * ao * wanting * (0.07 + 0.13 * min(brightness, 0.6)));
    light += albedo.rgb * (brightness * 0.22 * (1.0 - 0.7 * key) * mix(0.4, 1.0, ao));

    lamps /= 1.0 + person * 0.6 * lamps.g;     // a face right under a bulb keeps its colour
    vec3 c = albedo.rgb * (light + lamps * mix(0.4, 1.0, ao));
    float grazing = 1.0 - facing;
    float edge = grazing * grazing * mix(grazing, 1.0, 0.33) * smoothstep(-0.05, 0.65, dot(N, u_rim_direction));
    c += u_rim * (edge * mix(0.08, 1.0, ao * ao * ao) * (1.0 - u_surface.y * (0.55 + 0.45 * smoothstep(0.75, 1.0, N.y))));
    c = mix(c, albedo.rgb, u_surface.x);

    float depth = max(dist - u_fog_shape.x, 0.0);
    c = mix(u_fog, c, max(1.0 - depth * u_fog_shape.y, 0.0) * exp(-depth * (u_fog_shape.z + depth * u_fog_shape.w)));
    c = mix(vec3(dot(c, vec3(0.3, 0.55, 0.15))), c, 0.93 * u_colourfulness);
    return vec4(pow(1.0 - exp(-1.55 * c), vec3(1.0 / 2.2)), max(albedo.a, u_surface.w));
}
