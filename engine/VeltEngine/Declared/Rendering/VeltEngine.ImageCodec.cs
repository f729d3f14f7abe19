/*
 * Converts between encoded image bytes and Texture2D; Load reports its outcome as a bool.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

public static class ImageCodec { public static bool Load(Texture2D t, ReadOnlySpan<byte> file) => throw null!; public static byte[] Png(Texture2D t) => throw null!; public static byte[] Jpg(Texture2D t, int quality = 75) => throw null!; }
