using System.Runtime.CompilerServices;

namespace VeltEngine;

/// <summary>Where a draw's values come from, in this order: property block, material, defaults of its shader, global values.</summary>
internal readonly ref struct ValueLookup(MaterialPropertyBlock? block, MaterialPropertyBlock material, MaterialPropertyBlock defaults)
{
    /// <summary>The value, or a null reference when nobody has it.</summary>
    public ref ShaderValue Find(int id)
    {
        if (block != null)
        {
            ref var own = ref block.Find(id);
            if (!Unsafe.IsNullRef(ref own))
                return ref own;
        }
        ref var value = ref material.Find(id);
        if (!Unsafe.IsNullRef(ref value))
            return ref value;
        value = ref defaults.Find(id);
        if (!Unsafe.IsNullRef(ref value))
            return ref value;
        return ref Shader.Globals.Find(id);
    }

    /// <summary>A texture that is set to none, or destroyed, gives way to the next source.</summary>
    public Texture? FindTexture(int id) =>
        TextureIn(block, id) ?? TextureIn(material, id) ?? TextureIn(defaults, id) ?? TextureIn(Shader.Globals, id);

    /// <summary>A calculation asked for the depth of a texture that has colours too.</summary>
    public bool WantsDepth(int textureId)
    {
        ref var value = ref Find(textureId);
        return !Unsafe.IsNullRef(ref value) && value.Content is Texture && (TexturePart)value.Vector.Z == TexturePart.Depth;
    }

    public ComputeBuffer? FindBuffer(int id)
    {
        ref var value = ref Find(id);
        return Unsafe.IsNullRef(ref value) ? null : value.Content as ComputeBuffer;
    }

    public int Resolve(StateValue state)
    {
        if (state.PropertyId == 0)
            return state.Constant;
        ref var value = ref Find(state.PropertyId);
        return Unsafe.IsNullRef(ref value) ? 0 : (int)value.Vector.X;
    }

    static Texture? TextureIn(MaterialPropertyBlock? values, int id)
    {
        if (values == null)
            return null;
        ref var value = ref values.Find(id);
        return !Unsafe.IsNullRef(ref value) && value.Content is Texture texture && texture ? texture : null;
    }
}
