/*
 * Keeps one GL framebuffer for each combination of attachments and makes it when first asked for.
 * Get builds a Key from the colours and the depth and calls Make only if that key is new. Whoever
 * deletes a texture must call Forget, since GL may give its number to another texture and a stale
 * entry would then match.
 */
using System.Runtime.CompilerServices;
using Silk.NET.OpenGL;

namespace VeltEngine;

/// <summary>One place to draw to: a GL texture with a level and a slice.</summary>
internal readonly record struct Attachment(uint Texture, int Mip, int Slice, bool HasStencil = false);

/// <summary>GL's framebuffers, kept by what is attached to them.</summary>
internal static class Framebuffers
{
    public const int MaxColors = 8;

    /// <summary>
    /// The colours come first and the depth sits last, at index 8.
    /// </summary>
    [InlineArray(MaxColors + 1)]
    struct Attachments { Attachment first; }

    readonly struct Key : IEquatable<Key>
    {
        readonly Attachments parts;

        public Key(ReadOnlySpan<Attachment> colors, Attachment depth)
        {
            // Unused places stay at their default, so keys with fewer colours still compare well.
            // No more than MaxColors may be given.
            colors.CopyTo(parts);
            parts[MaxColors] = depth;
        }

        /// <summary>
        /// Asking for 0 would match keys with empty places, so the texture must be a real one.
        /// </summary>
        public bool Uses(uint texture)
        {
            foreach (ref readonly var part in (ReadOnlySpan<Attachment>)parts)
                if (part.Texture == texture)
                    return true;
            return false;
        }

        public bool Equals(Key o) => ((ReadOnlySpan<Attachment>)parts).SequenceEqual(o.parts);
        public override bool Equals(object? o) => o is Key k && Equals(k);

        public override int GetHashCode()
        {
            var hash = new HashCode();
            // Empty places are skipped to save work. Equal keys have the same ones empty, so their
            // hashes still agree.
            foreach (ref readonly var part in (ReadOnlySpan<Attachment>)parts)
                if (part.Texture != 0)
                    hash.Add(part);
            return hash.ToHashCode();
        }
    }

    static readonly Dictionary<Key, uint> known = [];

    public static uint Get(ReadOnlySpan<Attachment> colors, Attachment depth)
    {
        var key = new Key(colors, depth);
        if (!known.TryGetValue(key, out var framebuffer))
            known[key] = framebuffer = Make(colors, depth);
        return framebuffer;
    }

    /// <summary>A texture goes away, and with it everything that draws into it.</summary>
    public static void Forget(uint texture)
    {
        foreach (var (key, framebuffer) in known)
            if (key.Uses(texture))
            {
                // A Dictionary allows removal while it is being enumerated.
                known.Remove(key);
                GraphicsDevice.Gl.DeleteFramebuffer(framebuffer);
            }
    }

    static uint Make(ReadOnlySpan<Attachment> colors, Attachment depth)
    {
        var gl = GraphicsDevice.Gl;
        gl.CreateFramebuffers(1, out uint framebuffer);
        Span<GLEnum> buffers = stackalloc GLEnum[MaxColors];
        for (var i = 0; i < colors.Length; i++)
        {
            // A gap keeps its place as None, so shader output i still goes to colour i.
            buffers[i] = colors[i].Texture == 0 ? GLEnum.None : GLEnum.ColorAttachment0 + i;
            if (colors[i].Texture != 0)
                Attach(framebuffer, FramebufferAttachment.ColorAttachment0 + i, colors[i]);
        }
        gl.NamedFramebufferDrawBuffers(framebuffer, (uint)colors.Length, buffers);
        if (depth.Texture != 0)
            Attach(framebuffer, depth.HasStencil ? FramebufferAttachment.DepthStencilAttachment : FramebufferAttachment.DepthAttachment, depth);
        return framebuffer;
    }

    static void Attach(uint framebuffer, FramebufferAttachment point, Attachment part)
    {
        // A negative slice attaches the whole level with all its layers, otherwise just the one
        // layer.
        if (part.Slice < 0)
            GraphicsDevice.Gl.NamedFramebufferTexture(framebuffer, point, part.Texture, part.Mip);
        else
            GraphicsDevice.Gl.NamedFramebufferTextureLayer(framebuffer, point, part.Texture, part.Mip, part.Slice);
    }
}
