/*
 * Stack of equally sized 2D slices; pixels are set per slice and mip, then Apply follows the
 * edits.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

public sealed class Texture2DArray : Texture { public Texture2DArray(int w, int h, int slices, GraphicsFormat f, bool mips = false) { } public void SetPixels<T>(ReadOnlySpan<T> data, int slice, int mip = 0) where T : unmanaged => throw null!; public void Apply(bool updateMips = true, bool dropCpuCopy = false) => throw null!; }
