// Dusk toon, vertex stage. SKIN: the mesh follows bones. TEXTURE: it has a picture.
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
uniform mat4 u_view_projection;
out vec3 v_world;
out vec3 v_normal;
out vec4 v_colour;

void main()
{
#ifdef SKIN
    mat3x4 m = a_weights.x * u_bones[int(a_bones.x)] + a_weights.y * u_bones[int(a_bones.y)]
             + a_weights.z * u_bones[int(a_bones.z)] + a_weights.w * u_bones[int(a_bones.w)];
    float total = dot(a_weights, vec4(1.0));   // rounded to bytes, they may miss 1
    v_world = vec4(a_position, 1.0) * m / total;
    v_normal = vec4(a_normal, 0.0) * m;
#else
    v_world = (u_model * vec4(a_position, 1.0)).xyz;
    v_normal = mat3(u_normals) * a_normal;
#endif
#ifdef TEXTURE
    v_uv = u_region.xy + a_uv * u_region.zw;
#endif
    v_colour = a_colour;
    gl_Position = u_view_projection * vec4(v_world, 1.0);
}
