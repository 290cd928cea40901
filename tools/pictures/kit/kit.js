/*
 * Builds small 3D scenes from signed distance functions and simple solids, and turns them into a
 * finished 2D canvas picture. A shape function takes a point and returns a distance, negative
 * inside; nets() makes a mesh from one, and the same function can act as an occluder when light is
 * baked. box(), cyl() and blob() go through addMesh(), which fills module-wide lists that reset()
 * empties. The order to keep is reset(), then meshes and lights, then bake(), then render() with a
 * camera: render() works out the vertex light for that view, draws with WebGL and finishes the
 * image on 2D canvases.
 */
import * as THREE from "/node_modules/three/build/three.module.js";
export { THREE };
const { sin, cos, abs, min, max, sqrt, hypot, PI, exp, floor } = Math;
export const V = (x, y, z) => [x, y, z];
const lin = (c) => (c <= 0.04045 ? c / 12.92 : Math.pow((c + 0.055) / 1.055, 2.4));
/**
 * Needs a # and six digits, and returns linear light rather than display values: "#808080" gives
 * about 0.216 per channel, not 0.5. A short form such as "#fff" is read as 0x000fff, which has no
 * red at all.
 */
export const hex = (h) => {
  const n = parseInt(h.slice(1), 16);
  return [lin(((n >> 16) & 255) / 255), lin(((n >> 8) & 255) / 255), lin((n & 255) / 255)];
};

// SDF primitives
export const ell = (c, r, rz = 0, rx = 0) => {
  // The sines and cosines are worked out once here because the returned function runs for a great
  // many points. The angles are negated since the point is turned back into the shape's own frame,
  // not the shape turned.
  const cz = cos(-rz),
    sz = sin(-rz),
    cx = cos(-rx),
    sx = sin(-rx);
  return (x, y, z) => {
    x -= c[0];
    y -= c[1];
    z -= c[2];
    if (rz) {
      const t = x * cz - y * sz;
      y = x * sz + y * cz;
      x = t;
    }
    if (rx) {
      const t = y * cx - z * sx;
      z = y * sx + z * cx;
      y = t;
    }
    const a = x / r[0],
      b = y / r[1],
      d = z / r[2];
    // An ellipsoid has no simple exact distance, so this scales (k0 - 1) by the local gradient.
    // For a sphere it is exact: radius 2 and a point 4 away give k0 = 2, k1 = 1 and 2 * 1 / 1 = 2.
    // At the centre k1 is 0, hence the fallback to the smallest radius.
    const k0 = sqrt(a * a + b * b + d * d);
    const e = a / r[0],
      f = b / r[1],
      g = d / r[2];
    const k1 = sqrt(e * e + f * f + g * g);
    return k1 < 1e-9 ? -min(r[0], r[1], r[2]) : (k0 * (k0 - 1)) / k1;
  };
};
/**
 * Distance to the segment from a to b, less a radius that runs linearly from r1 to r2, so both
 * ends are round. The points a and b must differ, because L divides.
 */
export const cone = (a, b, r1, r2) => {
  const bx = b[0] - a[0],
    by = b[1] - a[1],
    bz = b[2] - a[2];
  const L = bx * bx + by * by + bz * bz;
  return (x, y, z) => {
    x -= a[0];
    y -= a[1];
    z -= a[2];
    let t = (x * bx + y * by + z * bz) / L;
    t = t < 0 ? 0 : t > 1 ? 1 : t;
    const dx = x - bx * t,
      dy = y - by * t,
      dz = z - bz * t;
    return sqrt(dx * dx + dy * dy + dz * dz) - (r1 + (r2 - r1) * t);
  };
};
/**
 * h holds half sizes that already include the rounding r, so rounding does not make the box
 * larger. With h = [1, 1, 1], r = 0.2 and the point (2, 0, 0), qx is 1.2 and the result is 1.2 -
 * 0.2 = 1. The turns are undone in the order y, x, z, and swapping them gives another pose.
 */
export const rbox = (c, h, r, ry = 0, rx = 0, rz = 0) => {
  const cy = cos(-ry),
    sy = sin(-ry),
    cx = cos(-rx),
    sx = sin(-rx),
    cz = cos(-rz),
    sz = sin(-rz);
  return (x, y, z) => {
    x -= c[0];
    y -= c[1];
    z -= c[2];
    if (ry) {
      const t = x * cy + z * sy;
      z = -x * sy + z * cy;
      x = t;
    }
    if (rx) {
      const t = y * cx - z * sx;
      z = y * sx + z * cx;
      y = t;
    }
    if (rz) {
      const t = x * cz - y * sz;
      y = x * sz + y * cz;
      x = t;
    }
    const qx = abs(x) - h[0] + r,
      qy = abs(y) - h[1] + r,
      qz = abs(z) - h[2] + r;
    return sqrt(max(qx, 0) ** 2 + max(qy, 0) ** 2 + max(qz, 0) ** 2) + min(max(qx, qy, qz), 0) - r;
  };
};
/**
 * The ring lies in the xz plane before rx tilts it. Points are divided by sc to stretch the ring,
 * and the final factor corrects the distance roughly; being positive, it does not move the surface
 * itself.
 */
export const torus = (c, R, r, rx = 0, sc = [1, 1, 1]) => {
  const cx = cos(-rx),
    sx = sin(-rx);
  return (x, y, z) => {
    x -= c[0];
    y -= c[1];
    z -= c[2];
    if (rx) {
      const t = y * cx - z * sx;
      z = y * sx + z * cx;
      y = t;
    }
    x /= sc[0];
    z /= sc[2];
    const q = sqrt(x * x + z * z) - R;
    return (sqrt(q * q + y * y) - r) * min(sc[0], sc[2]);
  };
};
/**
 * Joins shapes with a soft seam wherever two distances differ by less than k, which must be above
 * 0. Where both are 0.1 and k = 0.4, h is 1 and the result is 0.1 - 0.4 * 0.25 = 0, so the surface
 * swells there. Shapes are folded in one at a time, so with three or more the order can change the
 * blend slightly.
 */
export const smin =
  (k, ...fs) =>
  (x, y, z) => {
    let d = fs[0](x, y, z);
    for (let i = 1; i < fs.length; i++) {
      const e = fs[i](x, y, z);
      const h = max(k - abs(d - e), 0) / k;
      d = min(d, e) - h * h * k * 0.25;
    }
    return d;
  };
/**
 * A hard union without blending. With no shapes it returns 1e9, which reads as empty space
 * everywhere.
 */
export const uni =
  (...fs) =>
  (x, y, z) => {
    let d = 1e9;
    for (const f of fs) {
      const e = f(x, y, z);
      if (e < d) d = e;
    }
    return d;
  };
/**
 * Cuts g out of f by negating g and taking the larger value. The extra term rounds the cut edge by
 * removing up to k / 4 more, 0.0025 by default; k must not be 0, as it divides.
 */
export const sub =
  (f, g, k = 0.01) =>
  (x, y, z) => {
    const a = f(x, y, z),
      b = -g(x, y, z);
    const h = max(k - abs(a - b), 0) / k;
    return max(a, b) + h * h * k * 0.25;
  };
export const inter =
  (f, g, k = 0.01) =>
  (x, y, z) => {
    const a = f(x, y, z),
      b = g(x, y, z);
    const h = max(k - abs(a - b), 0) / k;
    return max(a, b) + h * h * k * 0.25;
  };
/**
 * Moves the surface outward by o, or inward when o is negative.
 */
export const off = (f, o) => (x, y, z) => f(x, y, z) - o;
/**
 * Stretches f along z by s around the plane z = cz. When s is below 1 the inner distance comes out
 * too long, so it is scaled down by s; without that, marching along a ray could step through the
 * surface.
 */
export const sz =
  (f, s, cz = 0) =>
  (x, y, z) =>
    f(x, y, (z - cz) / s + cz) * min(1, s) * 1.0;

// surface nets
export function nets(f, lo, hi, h) {
  // One more sample than cells per axis, rounded up, so the grid reaches hi or goes a little past
  // it.
  const nx = Math.ceil((hi[0] - lo[0]) / h) + 1,
    ny = Math.ceil((hi[1] - lo[1]) / h) + 1,
    nz = Math.ceil((hi[2] - lo[2]) / h) + 1;
  const g = new Float32Array(nx * ny * nz);
  // blocks that are far from the surface need only one look
  const b = 5,
    far = h * b * 1.9;
  for (let z0 = 0; z0 < nz; z0 += b)
    for (let y0 = 0; y0 < ny; y0 += b)
      for (let x0 = 0; x0 < nx; x0 += b) {
        const z1 = min(nz, z0 + b),
          y1 = min(ny, y0 + b),
          x1 = min(nx, x0 + b);
        // The value at the block's middle decides for all its samples. The farthest sample is
        // about 3.5h away (2h along each axis) and the limit is 9.5h, so the sign holds as long as
        // f does not grow more than about 2.7 times faster than real distance. A distorted f
        // beyond that can lose parts of its surface.
        const d = f(lo[0] + ((x0 + x1 - 1) / 2) * h, lo[1] + ((y0 + y1 - 1) / 2) * h, lo[2] + ((z0 + z1 - 1) / 2) * h),
          skip = abs(d) > far;
        for (let z = z0; z < z1; z++)
          for (let y = y0; y < y1; y++)
            for (let x = x0, i = x0 + nx * (y + ny * z); x < x1; x++, i++) g[i] = skip ? d : f(lo[0] + x * h, lo[1] + y * h, lo[2] + z * h);
      }
  const id = new Int32Array(nx * ny * nz).fill(-1);
  const P = [];
  const I = [];
  const at = (x, y, z) => x + nx * (y + ny * z);
  for (let z = 0; z < nz - 1; z++)
    for (let y = 0; y < ny - 1; y++)
      for (let x = 0; x < nx - 1; x++) {
        let m = 0;
        const c = [];
        // Corner k takes its x, y and z offsets from bits 0, 1 and 2, and m records which corners
        // are inside. 0 and 255 mean the surface does not cross the cell.
        for (let k = 0; k < 8; k++) {
          const v = g[at(x + (k & 1), y + ((k >> 1) & 1), z + (k >> 2))];
          c.push(v);
          if (v < 0) m |= 1 << k;
        }
        if (m === 0 || m === 255) continue;
        let sx = 0,
          sy = 0,
          sz = 0,
          n = 0;
        // Visits the 12 cell edges once each: an edge starts at the corner whose bit b is clear
        // and ends where it is set. The mean of the crossings becomes the cell's one vertex.
        for (let a = 0; a < 8; a++)
          for (const b of [1, 2, 4]) {
            if (a & b) continue;
            const e = a | b;
            const va = c[a],
              vb = c[e];
            if (va < 0 === vb < 0) continue;
            // Linear crossing point: va = -0.1 and vb = 0.3 give t = 0.25. The signs differ here,
            // so the divisor cannot be 0.
            const t = va / (va - vb);
            sx += (a & 1) + (b === 1 ? t : 0);
            sy += ((a >> 1) & 1) + (b === 2 ? t : 0);
            sz += (a >> 2) + (b === 4 ? t : 0);
            n++;
          }
        // Stored under the cell's lowest corner, which is how the face pass below finds the four
        // cells around a grid edge.
        id[at(x, y, z)] = P.length / 3;
        P.push(lo[0] + (x + sx / n) * h, lo[1] + (y + sy / n) * h, lo[2] + (z + sz / n) * h);
      }
  // Two triangles for a quad, with the winding turned by fl so that the front faces outward
  // whichever end of the grid edge is inside.
  const q = (a, b, c, d, fl) => {
    if (a < 0 || b < 0 || c < 0 || d < 0) return;
    if (fl) I.push(a, b, c, a, c, d);
    else I.push(a, c, b, a, d, c);
  };
  // Each grid edge with a sign change gets a quad joining the four cells around it. Starting at 1
  // keeps the cell one step back inside the grid, so lo and hi must leave a margin around the
  // shape; a surface that reaches the border leaves the mesh open there.
  for (let z = 1; z < nz - 1; z++)
    for (let y = 1; y < ny - 1; y++)
      for (let x = 1; x < nx - 1; x++) {
        const v = g[at(x, y, z)] < 0;
        const vx = g[at(x + 1, y, z)] < 0;
        if (v !== vx) q(id[at(x, y - 1, z - 1)], id[at(x, y, z - 1)], id[at(x, y, z)], id[at(x, y - 1, z)], v);
        const vy = g[at(x, y + 1, z)] < 0;
        if (v !== vy) q(id[at(x - 1, y, z - 1)], id[at(x - 1, y, z)], id[at(x, y, z)], id[at(x, y, z - 1)], v);
        const vz = g[at(x, y, z + 1)] < 0;
        if (v !== vz) q(id[at(x - 1, y - 1, z)], id[at(x, y - 1, z)], id[at(x, y, z)], id[at(x - 1, y, z)], v);
      }
  const N = new Float32Array(P.length),
    e = h * 0.35;
  for (let i = 0; i < P.length; i += 3) {
    // The first round pulls the vertex onto the true surface and the second takes the normal at
    // its new place. Merging the two would leave normals that belong to the old position.
    for (let it = 0; it < 2; it++) {
      const x = P[i],
        y = P[i + 1],
        z = P[i + 2];
      const d = f(x, y, z);
      let a = f(x + e, y, z) - f(x - e, y, z),
        b = f(x, y + e, z) - f(x, y - e, z),
        c = f(x, y, z + e) - f(x, y, z - e);
      const l = hypot(a, b, c) || 1;
      const gr = l / (2 * e);
      a /= l;
      b /= l;
      c /= l;
      if (it === 0) {
        // Dividing by the slope turns the value into a length: d = 0.02 with gr = 0.5 moves 0.04.
        // The floor of 0.3 and the limit of 0.6h keep a flat or broken gradient from throwing the
        // vertex far out of its cell.
        const s = Math.max(-h * 0.6, Math.min(h * 0.6, d / max(gr, 0.3)));
        P[i] -= a * s;
        P[i + 1] -= b * s;
        P[i + 2] -= c * s;
      } else {
        N[i] = a;
        N[i + 1] = b;
        N[i + 2] = c;
      }
    }
  }
  const G = new THREE.BufferGeometry();
  G.setAttribute("position", new THREE.BufferAttribute(new Float32Array(P), 3));
  G.setAttribute("normal", new THREE.BufferAttribute(N, 3));
  G.setIndex(I);
  // Tells shade() that it may skip vertices facing away from the camera, because the surface hides
  // them.
  G.closed = 1;
  return G;
}

// material
export const U = {
  L: { value: new THREE.Vector3(0.5, 0.7, 0.4).normalize() },
  key: { value: new THREE.Color(1.6, 1.1, 0.75) },
  sky: { value: new THREE.Color(0.35, 0.5, 0.6) },
  gnd: { value: new THREE.Color(0.3, 0.2, 0.2) },
  R: { value: new THREE.Vector3(-0.5, 0.35, -0.8).normalize() },
  rim: { value: new THREE.Color(1.6, 0.7, 0.3) },
  fog: { value: new THREE.Color(0.8, 0.5, 0.4) },
  fd: { value: 0.0 },
  fs: { value: 4 },
  pp: { value: Array.from({ length: 6 }, () => new THREE.Vector4(0, 0, 0, 0)) },
  pc: { value: Array.from({ length: 6 }, () => new THREE.Color(0, 0, 0)) },
  expo: { value: 1 },
};
/**
 * Passes the baked pair and the world position on to the fragment shader. Geometry therefore needs
 * color and bake attributes, which addMesh() supplies.
 */
const VS = `attribute vec3 color;attribute vec2 bake;varying vec3 c,n,w;varying vec2 b,t2;void main(){c=color;b=bake;t2=uv;vec4 p=modelMatrix*vec4(position,1.);w=p.xyz;n=normalize(mat3(modelMatrix)*normal);gl_Position=projectionMatrix*viewMatrix*p;}`;
/**
 * b.x dims the ambient light and b.y the key light, so the two baked values stay separate. A lamp
 * counts only when pp.w is above 0, and the array size 6 has to match U.pp and U.pc. flat_ above
 * 1.5 removes the rim light, while 1 weakens it on faces pointing up. The shader ends with its own
 * tone curve and 1/2.2 gamma.
 */
const FS = `precision highp float;varying vec3 c,n,w;varying vec2 b,t2;uniform sampler2D map;uniform vec3 L,key,sky,gnd,R,rim,fog;uniform float fd,fs,expo,emi,gloss,flat_;uniform vec4 pp[6];uniform vec3 pc[6];
vec3 tm(vec3 x){x*=expo;return 1.-exp(-x*1.55);}
void main(){vec3 C=c;float A=1.;
#ifdef MAP
vec4 tx=texture2D(map,t2);C*=pow(tx.rgb,vec3(2.2));A=tx.a;if(A<.02)discard;
#endif
vec3 N=normalize(n);vec3 E=cameraPosition-w;float d=length(E);E/=d;if(dot(N,E)<-0.2)N=-N;
float nl=dot(N,L);float k=smoothstep(-.12,.28,nl)*.72+smoothstep(.3,.85,nl)*.28;k*=b.y;
vec3 a=mix(gnd,sky,smoothstep(-1.,1.,N.y))*mix(.25,1.,b.x);
vec3 li=a+key*k;
for(int i=0;i<6;i++){if(pp[i].w>0.){vec3 q=pp[i].xyz-w;float r=length(q);q/=r;float f=max(0.,1.-r/pp[i].w);f*=f;li+=pc[i]*f*smoothstep(-.35,.7,dot(N,q))*mix(.4,1.,b.x);}}
vec3 o=C*li;
float fr=pow(1.-max(dot(N,E),0.),2.6);fr*=flat_>1.5?0.:1.-.85*smoothstep(.85,1.,N.y)*flat_;o+=rim*fr*smoothstep(-.05,.65,dot(N,R))*mix(.2,1.,b.x)*(.35+.65*b.y);
vec3 H=normalize(L+E);o+=key*gloss*smoothstep(.82,.98,dot(N,H))*b.y;
o=mix(o,C,emi);
float f=1.-exp(-max(d-fs,0.)*fd);o=mix(o,fog,f);
o=mix(vec3(dot(o,vec3(.3,.55,.15))),o,.86);o=tm(o);o=pow(o,vec3(1./2.2));gl_FragColor=vec4(o,A);}`;
/**
 * Materials are shared by all meshes with the same three settings, so a change to one of them
 * shows on every such mesh. Spreading U copies references to the inner objects: writing U.x.value
 * reaches all materials, but replacing U.x itself does not reach those already made.
 */
const mats = {};
export const mat = (emi = 0, gloss = 0, fl = 0) => {
  const k = emi + "_" + gloss + "_" + fl;
  return (mats[k] ??= new THREE.ShaderMaterial({
    vertexShader: VS,
    fragmentShader: FS,
    side: THREE.DoubleSide,
    uniforms: { ...U, emi: { value: emi }, gloss: { value: gloss }, flat_: { value: fl } },
  }));
};
// the same material with a picture on it
export const mapMat = (t, o = {}) =>
  new THREE.ShaderMaterial({
    vertexShader: VS,
    fragmentShader: FS,
    side: THREE.DoubleSide,
    transparent: true,
    defines: { MAP: 1 },
    uniforms: { ...U, map: { value: t }, emi: { value: o.emi || 0 }, gloss: { value: o.gloss || 0 }, flat_: { value: 2 } },
  });
export const tex = (c) => {
  const t = new THREE.CanvasTexture(c);
  t.anisotropy = 8;
  return t;
};
// clear plastic and glass: almost nothing in the middle, light on the edges
export const glassMat = (c = "#cfe8e4", k = 1, base = 0.05) =>
  new THREE.ShaderMaterial({
    transparent: true,
    depthWrite: false,
    side: THREE.DoubleSide,
    uniforms: { col: { value: new THREE.Color(c) }, k: { value: k }, base: { value: base } },
    vertexShader: `varying vec3 n,w;void main(){vec4 p=modelMatrix*vec4(position,1.);w=p.xyz;n=normalize(mat3(modelMatrix)*normal);gl_Position=projectionMatrix*viewMatrix*p;}`,
    fragmentShader: `precision highp float;varying vec3 n,w;uniform vec3 col;uniform float k,base;void main(){vec3 E=normalize(cameraPosition-w);float f=pow(1.-abs(dot(normalize(n),E)),3.);gl_FragColor=vec4(col,clamp(base+f*.7*k,0.,.8));}`,
  });

// scene bookkeeping
export const S = new THREE.Scene();
/**
 * Occluders hold world-space shapes that cast shade, and baked holds the meshes that receive it.
 * They are filled separately, so a mesh can do one without the other.
 */
export const occ = [];
export const baked = [];
/**
 * color may be a hex string, a linear [r, g, b], or a function of the vertex position before the
 * mesh is moved; it is ignored if the geometry already has colours. Baked light is stored on the
 * geometry, so each mesh needs a geometry of its own.
 */
export function addMesh(G, color, o = {}) {
  const n = G.attributes.position.count;
  if (!G.attributes.color) {
    const c = typeof color === "string" ? hex(color) : color;
    const a = new Float32Array(n * 3);
    const p = G.attributes.position.array;
    for (let i = 0; i < n; i++) {
      const q = typeof c === "function" ? c(p[i * 3], p[i * 3 + 1], p[i * 3 + 2]) : c;
      a[i * 3] = q[0];
      a[i * 3 + 1] = q[1];
      a[i * 3 + 2] = q[2];
    }
    G.setAttribute("color", new THREE.BufferAttribute(a, 3));
  }
  // Starts at 1, fully lit, so meshes that are not baked and vertices that shade() skips still
  // draw normally.
  const b = new Float32Array(n * 2).fill(1);
  G.setAttribute("bake", new THREE.BufferAttribute(b, 2));
  const m = new THREE.Mesh(G, mat(o.emi || 0, o.gloss || 0, o.norim ? 2 : o.char ? 0 : 1));
  // The caller's object is kept, not copied: shade() later reads char and seam from it, and
  // render() reads clear.
  m.userData = o;
  (o.parent || S).add(m);
  if (!o.emi && !o.nobake) baked.push(m);
  return m;
}
/**
 * Clears lamps, fog density and exposure, but the light directions, the colours and the fog start
 * keep their last values. A new scene that needs others must set them.
 */
export const reset = () => {
  order = null;
  S.clear();
  occ.length = 0;
  baked.length = 0;
  for (const p of U.pp.value) p.set(0, 0, 0, 0);
  U.fd.value = 0;
  U.expo.value = 1;
};
/**
 * f works in world space, and the sphere around c with radius r should enclose the shape, because
 * sd() judges by that sphere first.
 */
export const addOcc = (f, c, r) => occ.push({ f, c, r });
/**
 * A sphere already farther than the best distance cannot win, so its shape is not evaluated. Well
 * outside a sphere, the gap to it stands in for the shape; being shorter than the real distance,
 * it cannot make a march overshoot. The cap of 2.5 is high enough that open space adds no shadow:
 * 5 * 2.5 / 7 is still above 1.
 */
const sd = (x, y, z, near) => {
  let d = 2.5;
  for (const o of near) {
    const b = hypot(x - o.c[0], y - o.c[1], z - o.c[2]) - o.r;
    if (b < d) {
      const e = b > o.r * 1.2 + 0.3 ? b : o.f(x, y, z);
      if (e < d) d = e;
    }
  }
  return d;
};
// bake() only takes the order: the light is worked out when render() knows the camera, and only for what can be seen
let order = null;
/**
 * The order is used up by the next render(). Later renders reuse the stored light, so call this
 * again after moving a mesh or changing to a camera that sees other sides.
 */
export const bake = (opt = {}) => {
  order = opt;
};
function shade(opt, cam) {
  const L = U.L.value;
  // This runs before the renderer has touched the scene, so the camera's matrices must already be
  // current; camera() sees to that. For the same reason each mesh updates its own world matrix
  // below.
  const eye = cam.position,
    VP = new THREE.Matrix4().multiplyMatrices(cam.projectionMatrix, cam.matrixWorldInverse),
    v4 = new THREE.Vector4();
  const p = new THREE.Vector3(),
    n = new THREE.Vector3(),
    nm = new THREE.Matrix3();
  const AO = opt.ao ?? 1,
    SH = opt.shadow ?? 1,
    A1 = [],
    S1 = [];
  for (const m of baked) {
    m.updateWorldMatrix(true, false);
    nm.getNormalMatrix(m.matrixWorld);
    const P = m.geometry.attributes.position,
      N = m.geometry.attributes.normal,
      B = m.geometry.attributes.bake.array;
    const small = m.userData.char,
      reach = small ? 0.25 : 1;
    // only what is close to this mesh, or between it and the light, can darken it
    m.geometry.computeBoundingSphere();
    const bs = m.geometry.boundingSphere,
      q = bs.center.clone().applyMatrix4(m.matrixWorld),
      QR = bs.radius * m.matrixWorld.getMaxScaleOnAxis();
    // t is how far along the light direction the occluder lies, held to 0 to 7, the length of the
    // shadow march. The allowance grows by a fifth of the distance because the soft shadow term 5
    // * d / t drops below 1 once d is under t / 5.
    const near = occ.filter((o) => {
      const a = o.c[0] - q.x,
        b = o.c[1] - q.y,
        c = o.c[2] - q.z,
        t = max(0, min(7, a * L.x + b * L.y + c * L.z));
      return hypot(a - L.x * t, b - L.y * t, c - L.z * t) < QR + o.r + max(small ? 0.25 : 1, (t + QR + o.r) / 5);
    });
    const closed = m.geometry.closed,
      seen = new Uint8Array(P.count);
    for (let i = 0; i < P.count; i++) {
      p.fromBufferAttribute(P, i).applyMatrix4(m.matrixWorld);
      n.fromBufferAttribute(N, i).applyMatrix3(nm).normalize();
      v4.set(p.x, p.y, p.z, 1).applyMatrix4(VP);
      // The 0.4 and the 12% margin keep vertices just outside the picture, since their triangles
      // may still reach into it.
      const ww = abs(v4.w) + 0.4;
      if (v4.w < -0.5 || abs(v4.x) > ww * 1.12 || abs(v4.y) > ww * 1.12) continue;
      if (closed) {
        const a = eye.x - p.x,
          b = eye.y - p.y,
          c = eye.z - p.z;
        // Vertices up to about 14 degrees past the outline are kept, as their light blends into
        // the visible triangles beside them.
        if (a * n.x + b * n.y + c * n.z < -0.25 * hypot(a, b, c)) continue;
      }
      seen[i] = 1;
      // first one look at all neighbours, then only the few that matter for this corner
      let na = 0,
        ns = 0;
      for (let j = 0; j < near.length; j++) {
        const o = near[j],
          u = o.c[0] - p.x,
          v = o.c[1] - p.y,
          q = o.c[2] - p.z,
          e = u * u + v * v + q * q,
          R = o.r + reach;
        if (e < R * R) A1[na++] = o;
        if (SH) {
          let t = u * L.x + v * L.y + q * L.z;
          t = t < 0 ? 0 : t > 7 ? 7 : t;
          // The same cone test as above for a single vertex, with squared distances to avoid a
          // root. g is the squared distance from the occluder's centre to the point t along the
          // ray, which relies on L having length 1.
          const f = o.r + (t + o.r) * 0.2 + 0.1,
            g = e - 2 * t * (u * L.x + v * L.y + q * L.z) + t * t;
          if (g < f * f) S1[ns++] = o;
        }
      }
      // A1 and S1 are reused for each vertex, so they are cut to length here; otherwise entries
      // from the vertex before would remain.
      A1.length = na;
      S1.length = ns;
      let a = 0,
        w = 1,
        s = small ? 0.02 : 0.04;
      const st = small ? 0.035 : 0.11;
      // Takes five steps out along the normal and compares the distance travelled with the
      // distance to the nearest shape. On open ground d is at least t and nothing is added; in a
      // corner d falls short and the vertex darkens. The last step is at about 1.0, or 0.195 for
      // small meshes, which is why reach is 1 and 0.25.
      for (let k = 1; k <= 5; k++) {
        const t = s + st * k * (small ? 1 : 1 + k * 0.15);
        const d = sd(p.x + n.x * t, p.y + n.y * t, p.z + n.z * t, A1);
        a += (max(0, t - d) * w) / t;
        w *= 0.72;
      }
      B[i * 2] = max(0, 1 - a * 0.5 * AO);
      if (SH) {
        let r = 1,
          t = small ? 0.05 : 0.06;
        // The start is lifted off the surface so that a mesh does not shadow itself through its
        // own occluder.
        const ox = p.x + n.x * 0.02,
          oy = p.y + n.y * 0.02,
          oz = p.z + n.z * 0.02;
        for (let k = 0; k < 28 && t < 7; k++) {
          const d = sd(ox + L.x * t, oy + L.y * t, oz + L.z * t, S1);
          if (d < 0.002) {
            r = 0;
            break;
          }
          // Keeps the narrowest pass along the ray, so near misses give a soft edge. The least
          // step of 0.035 stops the march from stalling beside a surface, and the most, 0.6, keeps
          // it from jumping past narrow gaps.
          r = min(r, ((small ? 4.5 : 5) * d) / t);
          t += max(0.035, min(d, 0.6));
        }
        // With a strength of 0.8 and r = 0.25 this gives 1 - 0.8 * 0.75 = 0.4.
        B[i * 2 + 1] = 1 - SH * (1 - max(0, r));
      }
    }
    // soften the baked light over neighbouring corners, so that shadow edges do not show the grid
    const X = m.geometry.index?.array;
    if (X) {
      const n = P.count,
        a = new Float32Array(n * 2),
        c = new Uint16Array(n);
      for (let it = 0; it < (opt.soft ?? 3); it++) {
        // Sums are collected for the whole mesh before anything is written back, so the result
        // does not depend on triangle order. Unseen vertices are left out, as their value was not
        // worked out for this view and would bleed into the edge.
        a.fill(0);
        c.fill(0);
        for (let i = 0; i < X.length; i += 3)
          for (let k = 0; k < 3; k++) {
            const u = X[i + k],
              v = X[i + ((k + 1) % 3)];
            if (!seen[u] || !seen[v]) continue;
            a[u * 2] += B[v * 2];
            a[u * 2 + 1] += B[v * 2 + 1];
            c[u]++;
            a[v * 2] += B[u * 2];
            a[v * 2 + 1] += B[u * 2 + 1];
            c[v]++;
          }
        for (let i = 0; i < n; i++)
          if (c[i]) {
            B[i * 2] = B[i * 2] * 0.4 + (a[i * 2] / c[i]) * 0.6;
            B[i * 2 + 1] = B[i * 2 + 1] * 0.4 + (a[i * 2 + 1] / c[i]) * 0.6;
          }
      }
    }
    // a lathe's first and last edge lie on top of each other
    if (m.userData.seam) {
      const q = {};
      for (let i = 0; i < P.count; i++) {
        const k = [P.getX(i), P.getY(i), P.getZ(i)].map((v) => v.toFixed(3)).join();
        (q[k] ??= []).push(i);
      }
      for (const l of Object.values(q))
        if (l.length > 1)
          for (const c of [0, 1]) {
            const v = l.reduce((t, i) => t + B[i * 2 + c], 0) / l.length;
            for (const i of l) B[i * 2 + c] = v;
          }
    }
    m.geometry.attributes.bake.needsUpdate = true;
  }
}

// env
export function box(w, h, d, x, y, z, color, o = {}) {
  // Stays just under half the shortest side so that the flat parts keep some width. The radius
  // must be above 0, since the normals come from the rounding.
  const r = min(o.r ?? 0.03, w / 2.01, h / 2.01, d / 2.01);
  const s = o.seg ?? 0.22;
  // Grid lines along one side: three close together at each end for the rounding, and even steps
  // between for the baked light, which needs vertices to land on. L = 1, r = 0.03 and s = 0.22
  // give five inner steps and ten lines.
  const ln = (L) => {
    const a = [-L / 2, -L / 2 + r * 0.3, -L / 2 + r];
    const inner = L - 2 * r;
    const n = max(1, min(170, Math.ceil(inner / s)));
    for (let i = 1; i < n; i++) a.push(-L / 2 + r + (inner * i) / n);
    a.push(L / 2 - r, L / 2 - r * 0.3, L / 2);
    return a;
  };
  const gx = ln(w),
    gy = ln(h),
    gz = ln(d);
  const P = [],
    N = [],
    I = [];
  const put = (px, py, pz) => {
    const ix = w / 2 - r,
      iy = h / 2 - r,
      iz = d / 2 - r;
    // Clamps the point to the inner box and pushes it out again by r. Neighbouring faces send the
    // same edge points through here and get the same position and normal, so separate faces meet
    // without a visible seam.
    const qx = max(-ix, min(ix, px)),
      qy = max(-iy, min(iy, py)),
      qz = max(-iz, min(iz, pz));
    let a = px - qx,
      b = py - qy,
      c = pz - qz;
    const l = hypot(a, b, c) || 1;
    a /= l;
    b /= l;
    c /= l;
    P.push(qx + a * r, qy + b * r, qz + c * r);
    N.push(a, b, c);
  };
  const face = (A, B, fn, fl) => {
    const s0 = P.length / 3;
    for (const a of A) for (const b of B) put(...fn(a, b));
    const nb = B.length;
    for (let i = 0; i < A.length - 1; i++)
      for (let j = 0; j < nb - 1; j++) {
        const a = s0 + i * nb + j,
          b = a + 1,
          c = a + nb,
          e = c + 1;
        if (fl) I.push(a, b, e, a, e, c);
        else I.push(a, e, b, a, c, e);
      }
  };
  face(gx, gy, (a, b) => [a, b, d / 2], 0);
  face(gx, gy, (a, b) => [a, b, -d / 2], 1);
  face(gz, gy, (a, b) => [w / 2, b, a], 1);
  face(gz, gy, (a, b) => [-w / 2, b, a], 0);
  face(gx, gz, (a, b) => [a, h / 2, b], 1);
  face(gx, gz, (a, b) => [a, -h / 2, b], 0);
  const G = new THREE.BufferGeometry();
  G.setAttribute("position", new THREE.Float32BufferAttribute(P, 3));
  G.setAttribute("normal", new THREE.Float32BufferAttribute(N, 3));
  G.setIndex(I);
  G.closed = 1;
  const m = addMesh(G, color, o);
  m.position.set(x, y, z);
  m.rotation.set(o.rx || 0, o.ry || 0, o.rz || 0);
  // x, y and z are world coordinates only when the mesh hangs directly on the scene, so a mesh
  // with a parent adds no occluder.
  if (!o.noocc && !o.parent)
    addOcc(rbox([x, y, z], [w / 2, h / 2, d / 2], r, o.ry || 0, o.rx || 0, o.rz || 0), [x, y, z], hypot(w, h, d) / 2);
  return m;
}
/**
 * r1 is the bottom radius and r2 the top one, the reverse of the order three.js takes.
 */
export function cyl(r1, r2, h, x, y, z, color, o = {}) {
  const G = new THREE.CylinderGeometry(r2, r1, h, o.n || 28, max(1, Math.ceil(h / (o.seg || 0.2))), o.open || false);
  const m = addMesh(G, color, o);
  m.position.set(x, y, z);
  m.rotation.set(o.rx || 0, o.ry || 0, o.rz || 0);
  if (!o.noocc && !o.parent) {
    const e = new THREE.Euler(o.rx || 0, o.ry || 0, o.rz || 0);
    const v = new THREE.Vector3(0, h / 2, 0).applyEuler(e);
    const rr = max(r1, r2);
    // Turning around y leaves an upright cylinder unchanged, so only rx and rz call for the tilted
    // form, which cone() approximates with round ends. The upright form keeps its flat caps.
    const rot = o.rx || o.rz;
    addOcc(
      rot
        ? cone([x - v.x, y - v.y, z - v.z], [x + v.x, y + v.y, z + v.z], r1, r2)
        : (px, py, pz) => {
            const a = hypot(px - x, pz - z) - (r1 + (r2 - r1) * min(1, max(0, (py - y) / h + 0.5))),
              b = abs(py - y) - h / 2;
            return min(max(a, b), 0) + hypot(max(a, 0), max(b, 0));
          },
      [x, y, z],
      hypot(rr, h / 2),
    );
  }
  return m;
}
/**
 * The mesh stays at the origin because f already places the shape. lo and hi bound both the
 * sampling grid and the occluder's sphere.
 */
export function blob(f, lo, hi, h, color, o = {}) {
  const G = nets(f, lo, hi, h);
  const m = addMesh(G, color, o);
  if (!o.noocc && !o.parent)
    addOcc(f, [(lo[0] + hi[0]) / 2, (lo[1] + hi[1]) / 2, (lo[2] + hi[2]) / 2], hypot(hi[0] - lo[0], hi[1] - lo[1], hi[2] - lo[2]) / 2);
  return m;
}
/**
 * color is a bare "r,g,b" list of 0 to 255 numbers, not a hex string, because it is put inside
 * rgba().
 */
export function glow(x, y, z, s, color, a = 1) {
  const c = document.createElement("canvas");
  c.width = c.height = 128;
  const g = c.getContext("2d");
  const r = g.createRadialGradient(64, 64, 0, 64, 64, 64);
  r.addColorStop(0, `rgba(${color},${a})`);
  r.addColorStop(0.25, `rgba(${color},${a * 0.45})`);
  r.addColorStop(1, `rgba(${color},0)`);
  g.fillStyle = r;
  g.fillRect(0, 0, 128, 128);
  const sp = new THREE.Sprite(
    new THREE.SpriteMaterial({ map: new THREE.CanvasTexture(c), blending: THREE.AdditiveBlending, depthWrite: false, transparent: true }),
  );
  sp.scale.set(s, s, 1);
  sp.position.set(x, y, z);
  S.add(sp);
  return sp;
}
/**
 * i runs from 0 to 5. r is the distance at which the lamp fades to nothing, and 0 switches it off.
 */
export function light(i, x, y, z, r, c, k = 1) {
  U.pp.value[i].set(x, y, z, r);
  const h = hex(c);
  U.pc.value[i].setRGB(h[0] * k, h[1] * k, h[2] * k);
}
/**
 * u must name an entry of U that holds a colour, such as key or fog; the vectors have no setRGB.
 */
export const setc = (u, c, k = 1) => {
  const h = hex(c);
  U[u].value.setRGB(h[0] * k, h[1] * k, h[2] * k);
};
export function text(str, x, y, z, h, o = {}) {
  const c = document.createElement("canvas");
  // The font has to be loaded beforehand, or the browser measures and draws with a fallback.
  const f = `${o.w || 800} 120px "${o.f || "Barlow Condensed"}"`;
  let g = c.getContext("2d");
  g.font = f;
  const w = g.measureText(str).width + 40;
  c.width = w;
  c.height = 160;
  // Changing the canvas size resets its drawing state, so the font is set a second time.
  g = c.getContext("2d");
  g.font = f;
  g.fillStyle = o.c || "#ffe9c4";
  g.textBaseline = "middle";
  g.fillText(str, 20, 86);
  const t = new THREE.CanvasTexture(c);
  t.anisotropy = 8;
  // h is the height of the whole 160-pixel canvas, not of the letters. A canvas 480 wide with h =
  // 0.5 makes a plane 1.5 wide.
  const m = new THREE.Mesh(
    new THREE.PlaneGeometry((h * w) / 160, h),
    new THREE.MeshBasicMaterial({ map: t, transparent: true, side: THREE.DoubleSide, toneMapped: false }),
  );
  m.position.set(x, y, z);
  m.rotation.y = o.ry || 0;
  S.add(m);
  return m;
}

// sky
export function sky(stops, sun) {
  // Dropping the camera's position keeps the sky centred on the viewer, and writing w as depth
  // puts it behind everything else.
  const VSk = `varying vec3 d;void main(){d=position;vec4 p=projectionMatrix*mat4(mat3(viewMatrix))*vec4(position,1.);gl_Position=p.xyww;}`;
  const n = stops.length;
  // Stops must rise in height, from -1 straight down to 1 straight up. ss is the cosine of the
  // sun's angular radius, so 0.999 is about 2.6 degrees; the default of 2 cannot be reached, so no
  // disc is drawn.
  const FSk = `precision highp float;varying vec3 d;uniform vec3 sc[${n}];uniform float sp[${n}];uniform vec3 sd,sk,dc0,dc1;uniform float ss;void main(){vec3 e=normalize(d);float h=e.y;vec3 c=sc[0];for(int i=1;i<${n};i++){c=mix(c,sc[i],smoothstep(sp[i-1],sp[i],h));}float s=max(dot(e,sd),0.);float disc=smoothstep(ss,ss+.0005,s);c=mix(c,sk,clamp(pow(s,14.)*.28+pow(s,90.)*.35,0.,1.));c=mix(c,mix(dc0,dc1,smoothstep(-1.,1.,(e.y-sd.y)/sqrt(max(1e-4,1.-ss*ss)))),disc*step(.001,sk.x));gl_FragColor=vec4(c,1.);}`;
  const m = new THREE.Mesh(
    new THREE.SphereGeometry(50, 32, 24),
    new THREE.ShaderMaterial({
      vertexShader: VSk,
      fragmentShader: FSk,
      side: THREE.BackSide,
      depthWrite: false,
      uniforms: {
        sc: {
          value: stops.map((s) => {
            // These stay display values, unlike those from hex(), because the sky shader writes
            // them out without tone curve or gamma.
            const n = parseInt(s[1].slice(1), 16);
            return new THREE.Vector3((n >> 16) / 255, ((n >> 8) & 255) / 255, (n & 255) / 255);
          }),
        },
        sp: { value: stops.map((s) => s[0]) },
        sd: { value: new THREE.Vector3(...(sun?.d || [0, -1, 0])).normalize() },
        sk: { value: new THREE.Vector3(...(sun?.c || [0, 0, 0])) },
        ss: { value: sun?.s ?? 2 },
        dc0: { value: new THREE.Vector3(...(sun?.d0 || [1, 0.86, 0.66])) },
        dc1: { value: new THREE.Vector3(...(sun?.d1 || [1, 0.95, 0.82])) },
      },
    }),
  );
  m.renderOrder = -10;
  // The shader ignores where the sphere stands, so culling by its real position could drop the sky
  // wrongly.
  m.frustumCulled = false;
  S.add(m);
}

// render
// focus: distance that is sharp; blur: how soft the rest gets (0 = everything sharp)
export function render(cam, w, h, o = {}) {
  // Draws at twice the width and height and shrinks the result, which smooths edges beyond the
  // built-in antialiasing.
  const k = 2;
  if (order) {
    shade(order, cam);
    order = null;
  }
  const R = new THREE.WebGLRenderer({ antialias: true, preserveDrawingBuffer: true });
  // The main shader has applied its gamma already, so three.js must not encode the output again.
  R.outputColorSpace = THREE.LinearSRGBColorSpace;
  R.setSize(w * k, h * k, false);
  R.render(S, cam);
  const can = (a, b) => {
    const c = document.createElement("canvas");
    c.width = a;
    c.height = b;
    return [c, c.getContext("2d", { willReadFrequently: true })];
  };
  const [c, g] = can(w, h);
  g.imageSmoothingQuality = "high";
  g.drawImage(R.domElement, 0, 0, w, h);
  if (o.blur) {
    // Glows and clear things are hidden for the depth pass so that the blur follows what lies
    // behind them. Only visible ones are noted, so hidden objects stay hidden afterwards.
    const hid = [];
    S.traverse((m) => {
      if ((m.isSprite || m.userData.clear) && m.visible) {
        hid.push(m);
        m.visible = false;
      }
    });
    S.overrideMaterial = new THREE.ShaderMaterial({
      side: THREE.DoubleSide,
      vertexShader: `varying float d;void main(){vec4 p=modelViewMatrix*vec4(position,1.);d=-p.z;gl_Position=projectionMatrix*p;}`,
      fragmentShader: `precision highp float;varying float d;void main(){float v=clamp(d/60.,0.,.9999)*255.;gl_FragColor=vec4(floor(v)/255.,fract(v),0.,1.);}`,
    });
    R.setClearColor(0xffffff, 1);
    // One pixel per output pixel this time: shrinking would average the two depth bytes separately
    // and give wrong depths. Depth 15 is stored as 63.75, that is 63 in red and 191 in green, and
    // reads back as about 15.
    R.setSize(w, h, false);
    R.render(S, cam);
    S.overrideMaterial = null;
    for (const m of hid) m.visible = true;
    const [dc, dg] = can(w, h);
    dg.drawImage(R.domElement, 0, 0);
    const D = dg.getImageData(0, 0, w, h).data;
    const soft = (r) => {
      const [b, bg] = can(w, h);
      bg.filter = `blur(${r}px)`;
      // A slightly enlarged copy goes underneath, because blurring fades the canvas border to
      // transparent.
      bg.drawImage(c, -r * 2, -r * 2, w + r * 4, h + r * 4);
      bg.drawImage(c, 0, 0);
      return bg.getImageData(0, 0, w, h).data;
    };
    // size of the blur circle for every pixel, itself softened so that edges do not show
    const [mc, mg] = can(w, h);
    const M = mg.createImageData(w, h);
    for (let i = 0; i < w * h; i++) {
      const z = ((D[i * 4] + D[i * 4 + 1] / 255) / 255) * 60;
      // Blur grows with the difference of the inverse distances, so o.focus is needed with o.blur.
      // With focus 4, blur 0.5 and z = 8 it is 0.125 * 4 * 0.5 - 0.06 = 0.19.
      const v = min(1, max(0, abs(1 / z - 1 / o.focus) * o.focus * o.blur - (o.keep ?? 0.06)));
      M.data[i * 4] = M.data[i * 4 + 1] = M.data[i * 4 + 2] = v * 255;
      M.data[i * 4 + 3] = 255;
    }
    mg.putImageData(M, 0, 0);
    const [nc, ng] = can(w, h);
    ng.filter = "blur(3px)";
    ng.drawImage(mc, 0, 0);
    const m = ng.getImageData(0, 0, w, h).data;
    const I = g.getImageData(0, 0, w, h),
      a = I.data,
      l1 = soft(4),
      l2 = soft(11);
    for (let i = 0; i < a.length; i += 4) {
      // From 0 to 1 the sharp image passes into the 4px blur, and from 1 to 2 that passes into the
      // 11px one.
      const t = (m[i] / 255) * 2;
      for (let j = 0; j < 3; j++) {
        a[i + j] = t < 1 ? a[i + j] + (l1[i + j] - a[i + j]) * t : l1[i + j] + (l2[i + j] - l1[i + j]) * min(1, t - 1);
      }
    }
    g.putImageData(I, 0, 0);
  }
  const bl = o.bloom ?? 0.3;
  if (bl) {
    const [b, bg] = can(w / 4, h / 4);
    // Only bright parts survive: a channel below about 0.375 comes out black, since 0.82 * 0.375
    // is where this contrast reaches zero.
    bg.filter = "brightness(.82) contrast(2.6)";
    bg.drawImage(c, 0, 0, w / 4, h / 4);
    g.globalCompositeOperation = "screen";
    g.globalAlpha = bl;
    g.filter = "blur(26px)";
    g.drawImage(b, -30, -30, w + 60, h + 60);
    g.filter = "blur(8px)";
    g.globalAlpha = bl * 0.5;
    g.drawImage(b, -8, -8, w + 16, h + 16);
    // The steps below draw on the same context, so its filter, alpha and blend mode must be put
    // back.
    g.filter = "none";
    g.globalAlpha = 1;
    g.globalCompositeOperation = "source-over";
  }
  // the last touch: a little more contrast and colour, as a phone would do
  {
    const [b, bg] = can(w, h);
    bg.filter = o.grade || "contrast(1.09) saturate(1.1) brightness(1.04)";
    bg.drawImage(c, 0, 0);
    g.drawImage(b, 0, 0);
  }
  if (o.vignette !== 0) {
    const v = g.createRadialGradient(w / 2, h * 0.48, h * 0.45, w / 2, h / 2, w * 0.72);
    v.addColorStop(0, "rgba(12,20,26,0)");
    v.addColorStop(1, `rgba(12,20,26,${o.vignette ?? 0.42})`);
    g.fillStyle = v;
    g.fillRect(0, 0, w, h);
  }
  // Browsers allow few live WebGL contexts, so each call gives its own back. The returned canvas
  // is a 2D one with its own copy of the pixels.
  R.dispose();
  R.forceContextLoss();
  return c;
}
export function camera(w, h, fov, p, t, roll = 0) {
  const c = new THREE.PerspectiveCamera(fov, w / h, 0.05, 200);
  c.position.set(...p);
  // Looking straight up or down, the usual up vector is parallel to the view and lookAt() has no
  // clear sideways direction, so -z serves as up.
  if (abs(p[0] - t[0]) + abs(p[2] - t[2]) < 0.01) c.up.set(0, 0, -1);
  c.lookAt(...t);
  // The roll must follow lookAt(), which overwrites the rotation.
  c.rotateZ(roll);
  c.updateMatrixWorld();
  return c;
}
