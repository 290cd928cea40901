// Dusk toon, vertex stage. SKIN: the mesh follows bones. TEXTURE: it has a picture. COARSE: it is lit here, not for each pixel.
// BILLBOARD: each of its pictures turns about its foot to face the camera.
layout(location = 0) in vec3 a_position;   // with the shapes already added
layout(location = 1) in vec3 a_normal;
layout(location = 2) in vec4 a_colour;     // rgb linear, a = occlusion (1 = open)
#ifdef TEXTURE
layout(location = 3) in vec2 a_uv;
uniform vec4 u_region;                     // the picture's part: corner, size
out vec2 v_uv;
#endif
#ifdef SKIN
layout(location = 4) in vec4 a_bones;
layout(location = 5) in vec4 a_weights;
uniform mat3x4 u_bones[64];
#else
uniform mat4 u_model;
uniform mat4 u_normals;                    // inverse transpose of u_model
#endif
#ifdef BILLBOARD
uniform vec3 u_card;                       // a picture's size in the mesh; 1 to stay upright
uniform vec3 u_camera_right;
uniform vec3 u_camera_up;
#endif
uniform mat4 u_view_projection;
#ifdef COARSE
#include toon.glsl
#else
out vec3 v_world;
out vec3 v_normal;
#endif
out vec4 v_colour;

void main()
{
#ifdef SKIN
    mat3x4 m = a_weights.x * u_bones[int(a_bones.x)] + a_weights.y * u_bones[int(a_bones.y)]
             + a_weights.z * u_bones[int(a_bones.z)] + a_weights.w * u_bones[int(a_bones.w)];
    float total = dot(a_weights, vec4(1.0));   // rounded to bytes, they may miss 1
    vec3 world = vec4(a_position, 1.0) * m / total;
    vec3 normal = vec4(a_normal, 0.0) * m;
#elif defined(BILLBOARD)
    vec2 corner = (a_uv - vec2(0.5, 0.0)) * u_card.xy;
    vec3 up = mix(u_camera_up, vec3(0.0, 1.0, 0.0), u_card.z);
    vec3 right = normalize(u_camera_right - up * dot(u_camera_right, up));
    vec3 foot = (u_model * vec4(a_position - vec3(corner, 0.0), 1.0)).xyz;
    vec3 world = foot + right * (corner.x * length(u_model[0].xyz)) + up * (corner.y * length(u_model[1].xyz));
    vec3 normal = cross(up, right);
#else
    vec3 world = (u_model * vec4(a_position, 1.0)).xyz;
    vec3 normal = mat3(u_normals) * a_normal;
#endif
#ifdef TEXTURE
    v_uv = u_region.xy + a_uv * u_region.zw;
#endif
#ifdef COARSE
    v_colour = shade(vec4(a_colour.rgb, 1.0) * u_base, a_colour.a, world, normalize(normal));
#else
    v_world = world;
    v_normal = normal;
    v_colour = a_colour;
#endif
    gl_Position = u_view_projection * vec4(world, 1.0);
}
