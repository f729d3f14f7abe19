/*
 * Volume texture; one SetPixels call addresses a mip of the whole volume, and Apply follows the
 * edits.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

public sealed class Texture3D : Texture { public Texture3D(int w, int h, int depth, GraphicsFormat f, bool mips = false) { } public void SetPixels<T>(ReadOnlySpan<T> data, int mip = 0) where T : unmanaged => throw null!; public void Apply(bool updateMips = true, bool dropCpuCopy = false) => throw null!; }
