/*
 * Gathers rendering work behind one object: targets, draws, global and compute shader inputs,
 * buffer updates and profiling samples. Get hands out a list and Return takes it back, so drop the
 * reference after returning it. Shader inputs are addressed by int id, and the order of calls
 * matters, because targets and inputs have to be set before the draw or dispatch that uses them.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

public sealed class CommandList : IDisposable
{
    public string Name { get; set; } = "";
    /// <summary>
    /// Differs from the overload with a ClearFlag: this one concerns the list itself, the other a
    /// render target.
    /// </summary>
    public void Clear() => throw null!;
    public string Dump() => throw null!;
    public static CommandList Get(string name = "") => throw null!;
    public static void Return(CommandList c) => throw null!;
    public void Dispose() => throw null!;

    public void GetTemporary(int id, RenderTextureDescriptor d, FilterMode f = FilterMode.Bilinear) => throw null!;
    /// <summary>
    /// Uses the id given to GetTemporary, so keep the two calls paired on the same id.
    /// </summary>
    public void ReleaseTemporary(int id) => throw null!;
    public void SetRenderTarget(RenderTargetId color, LoadAction cl, StoreAction cs, RenderTargetId depth, LoadAction dl, StoreAction ds) => throw null!;
    public void SetRenderTarget(RenderTargetId color, RenderTargetId depth) => throw null!;
    public void SetRenderTarget(RenderTargetId target) => throw null!;
    /// <summary>
    /// The span lets callers pass a stackalloc block; it can't be stored in a heap object, so the
    /// colours must be consumed or copied during the call.
    /// </summary>
    public void SetRenderTargets(ReadOnlySpan<RenderTargetId> colors, RenderTargetId depth) => throw null!;
    public void GenerateMips(RenderTargetId t) => throw null!;
    public void Clear(ClearFlag what, Color color, float depth = 1, int stencil = 0) => throw null!;
    public void SetViewport(Rect pixels) => throw null!;
    public void SetViewProjection(Matrix4x4 view, Matrix4x4 projection) => throw null!;
    public void SetInvertCulling(bool on) => throw null!;
    public void SetDepthBias(float bias, float slopeBias) => throw null!;

    public void DrawMesh(Mesh m, Matrix4x4 world, Material mat, int subMesh = 0, int pass = -1, MaterialPropertyBlock? block = null) => throw null!;
    /// <summary>
    /// Pass has no default here, unlike in DrawMesh, because a required argument follows it. The
    /// offset counts bytes: the third uint in args starts at 8.
    /// </summary>
    public void DrawMeshIndirect(Mesh m, int subMesh, Material mat, int pass, ComputeBuffer args, int byteOffset = 0, MaterialPropertyBlock? block = null) => throw null!;
    public void DrawProcedural(Matrix4x4 world, Material mat, int pass, Topology t, int vertices, int instances = 1, MaterialPropertyBlock? block = null) => throw null!;
    public void DrawRenderer(Renderer r, Material mat, int subMesh = 0, int pass = -1) => throw null!;
    public void Blit(RenderTargetId source, RenderTargetId target, Material? mat = null, int pass = -1) => throw null!;

    public void SetGlobalFloat(int id, float v) => throw null!;
    public void SetGlobalInt(int id, int v) => throw null!;
    public void SetGlobalVector(int id, Vector4 v) => throw null!;
    public void SetGlobalColor(int id, Color v) => throw null!;
    public void SetGlobalMatrix(int id, Matrix4x4 v) => throw null!;
    public void SetGlobalTexture(int id, RenderTargetId t) => throw null!;
    public void SetGlobalBuffer(int id, ComputeBuffer b) => throw null!;
    public void SetGlobalFloats(int id, ReadOnlySpan<float> v) => throw null!;
    public void SetGlobalVectors(int id, ReadOnlySpan<Vector4> v) => throw null!;
    public void SetGlobalMatrices(int id, ReadOnlySpan<Matrix4x4> v) => throw null!;
    public void SetKeyword(string k, bool on) => throw null!;
    /// <summary>
    /// Concerns a keyword of one compute shader, whereas the string overload names no shader.
    /// </summary>
    public void SetKeyword(ComputeShader s, LocalKeyword k, bool on) => throw null!;

    public void SetComputeFloat(ComputeShader s, int id, float v) => throw null!;
    public void SetComputeInt(ComputeShader s, int id, int v) => throw null!;
    /// <summary>
    /// Accepts loose values, as in SetComputeInts(s, id, 4, 8), which arrive as a span of two ints.
    /// </summary>
    public void SetComputeInts(ComputeShader s, int id, params ReadOnlySpan<int> v) => throw null!;
    public void SetComputeVector(ComputeShader s, int id, Vector4 v) => throw null!;
    public void SetComputeVectors(ComputeShader s, int id, ReadOnlySpan<Vector4> v) => throw null!;
    public void SetComputeMatrix(ComputeShader s, int id, Matrix4x4 v) => throw null!;
    /// <summary>
    /// Textures and buffers need a kernel index, while the scalar, vector and matrix setters take
    /// only the shader and id.
    /// </summary>
    public void SetComputeTexture(ComputeShader s, int kernel, int id, RenderTargetId t, int mip = 0, TexturePart part = TexturePart.Default) => throw null!;
    public void SetComputeBuffer(ComputeShader s, int kernel, int id, ComputeBuffer b) => throw null!;
    public void SetComputeConstants(ComputeShader s, int id, ComputeBuffer b) => throw null!;
    public void Dispatch(ComputeShader s, int kernel, int x, int y, int z) => throw null!;
    /// <summary>
    /// The unmanaged constraint rules out element types that contain references, so elements can be
    /// copied as raw bytes.
    /// </summary>
    public void SetBufferData<T>(ComputeBuffer b, ReadOnlySpan<T> d, int start = 0) where T : unmanaged => throw null!;
    public void SetCounter(ComputeBuffer b, uint v) => throw null!;
    /// <summary>
    /// The offset is in bytes, so the second uint of target is at 4.
    /// </summary>
    public void CopyCounter(ComputeBuffer append, ComputeBuffer target, int byteOffset) => throw null!;
    /// <summary>
    /// The result arrives through done, not as a return value, so keep the buffer alive until it
    /// runs.
    /// </summary>
    public void RequestReadback(ComputeBuffer b, Action<ReadbackRequest> done) => throw null!;
    public void BeginSample(ProfilingSampler s) => throw null!;
    /// <summary>
    /// Pass the same sampler as the matching BeginSample.
    /// </summary>
    public void EndSample(ProfilingSampler s) => throw null!;
}
