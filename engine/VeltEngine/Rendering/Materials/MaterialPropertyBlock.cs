/*
 * Stores shader values in a hash table with open addressing: an id starts at its low bits and
 * moves on to the next place while others are in the way. Setters get their place from Place,
 * which claims one or grows the table, and then stamp the value and the block; getters go through
 * Find and fall back to zero, null or identity. Numbers lie in a value's Vector, while arrays,
 * textures and buffers lie in its Content. Single ids are never removed, only all at once by
 * Clear, so a search may stop at the first free place.
 */
using System.Runtime.InteropServices;

namespace VeltEngine;

/// <summary>Shader values by id, in a small hash table. Materials, shaders' defaults and the global values are kept in one too.</summary>
public sealed class MaterialPropertyBlock : IShaderValues
{
    /// <summary>
    /// Zero marks a free place. The length is 0 or a power of two from 8 up, because ids are masked
    /// with length - 1.
    /// </summary>
    int[] ids = [];
    /// <summary>
    /// Parallel to ids. A free place may still hold an old float array for reuse, so only ids tells
    /// whether a value exists, and Length how many floats of an array count.
    /// </summary>
    ShaderValue[] values = [];
    int count;

    public bool IsEmpty => count == 0;

    /// <summary>Changes with every value.</summary>
    internal ulong LastStamp { get; private set; }

    public void Clear()
    {
        LastStamp = ShaderValue.NextStamp();
        Array.Clear(ids);
        // Arrays inside stay for the next owner of the place; textures and buffers must not be held.
        foreach (ref var value in values.AsSpan())
            if (value.Content is not float[])
                value.Content = null;
        count = 0;
    }

    public void SetFloat(int id, float v) => SetVector(id, new Vector4(v, 0, 0, 0));
    /// <summary>
    /// Kept as a float, so whole numbers are exact up to 16,777,216.
    /// </summary>
    public void SetInt(int id, int v) => SetVector(id, new Vector4(v, 0, 0, 0));
    public void SetColor(int id, Color v) => SetVector(id, new Vector4(v.R, v.G, v.B, v.A));
    public void SetMatrix(int id, Matrix4x4 v) => SetArray(id, MemoryMarshal.Cast<Matrix4x4, float>(new ReadOnlySpan<Matrix4x4>(in v)));
    public void SetTexture(int id, Texture? t) => SetTexture(id, t, 0, 0, TexturePart.Default);
    public void SetBuffer(int id, ComputeBuffer? b) => SetContent(id, b);
    public void SetFloats(int id, ReadOnlySpan<float> v) => SetArray(id, v);
    public void SetVectors(int id, ReadOnlySpan<Vector4> v) => SetArray(id, MemoryMarshal.Cast<Vector4, float>(v));
    public void SetMatrices(int id, ReadOnlySpan<Matrix4x4> v) => SetArray(id, MemoryMarshal.Cast<Matrix4x4, float>(v));

    /// <summary>
    /// The vector of a texture carries mip, slice and part in X, Y and Z.
    /// </summary>
    internal void SetTexture(int id, Texture? t, int mip, int slice, TexturePart part) => SetContent(id, t, new Vector4(mip, slice, (int)part, 0));

    public void SetVector(int id, Vector4 v)
    {
        ref var value = ref Place(id);
        value.Vector = v;
        // An array may stay in Content for a later SetArray; length 0 says that it does not count
        // now.
        value.Length = 0;
        // Setting the same value again also gives a new stamp, and Material then works out its
        // Likeness and Numbers anew.
        value.Stamp = LastStamp = ShaderValue.NextStamp();
    }

    public float GetFloat(int id) => GetVector(id).X;
    public int GetInt(int id) => (int)GetVector(id).X;
    public Vector4 GetVector(int id) => TryGet(id, out var value) ? value.Vector : default;
    public Color GetColor(int id) => GetVector(id);
    public Texture? GetTexture(int id) => TryGet(id, out var value) ? value.Content as Texture : null;
    /// <summary>
    /// Of several matrices the first is given; with fewer than 16 floats it is identity.
    /// </summary>
    public Matrix4x4 GetMatrix(int id) =>
        TryGet(id, out var value) && value is { Content: float[] floats, Length: >= 16 } ? MemoryMarshal.Read<Matrix4x4>(MemoryMarshal.AsBytes(floats.AsSpan())) : Matrix4x4.Identity;

    internal bool Has(int id) => !System.Runtime.CompilerServices.Unsafe.IsNullRef(ref Find(id));

    /// <summary>The value, or a null reference.</summary>
    internal ref ShaderValue Find(int id)
    {
        // An empty table may have no places at all, and the mask would then be -1. Otherwise the
        // loop ends, since Place leaves at least a quarter of the places free.
        if (count != 0)
            for (var i = id & (ids.Length - 1); ids[i] != 0; i = (i + 1) & (ids.Length - 1))
                if (ids[i] == id)
                    return ref values[i];
        return ref System.Runtime.CompilerServices.Unsafe.NullRef<ShaderValue>();
    }

    /// <summary>Becomes equal to another block, arrays included, and shares nothing with it but textures and buffers.</summary>
    internal void CopyFrom(MaterialPropertyBlock source)
    {
        LastStamp = ShaderValue.NextStamp();
        // Places depend on the table's length, so here each id is placed anew. Place cannot grow
        // the table meanwhile: what fits the smaller one fits this one.
        if (ids.Length > source.ids.Length)
        {
            // It had more once, and keeps the room for next time.
            Clear();
            for (var i = 0; i < source.ids.Length; i++)
                if (source.ids[i] != 0)
                    Copy(source.values[i], ref Place(source.ids[i]));
            return;
        }
        if (ids.Length < source.ids.Length)
        {
            ids = new int[source.ids.Length];
            values = new ShaderValue[source.ids.Length];
        }
        // With equal lengths each id has the same place in both tables, so they are copied place
        // by place without a search.
        source.ids.CopyTo(ids, 0);
        count = source.count;
        for (var i = 0; i < ids.Length; i++)
        {
            if (ids[i] == 0)
            {
                if (values[i].Content is not float[])
                    values[i].Content = null;
                continue;
            }
            Copy(source.values[i], ref values[i]);
        }

        // Works on a copy of the source's value, so putting another array into it leaves the
        // source alone. The value's own stamp is copied too; only the block's is new.
        static void Copy(ShaderValue from, ref ShaderValue to)
        {
            if (from is { Content: float[] floats, Length: > 0 })
            {
                var own = ArrayFor(to.Content, from.Length);
                floats.AsSpan(0, from.Length).CopyTo(own);
                from.Content = own;
            }
            else if (from.Content is float[])
                from.Content = null;
            to = from;
        }
    }

    /// <summary>Ids and values, for listings and for looking up textures.</summary>
    internal IEnumerable<(int Id, ShaderValue Value)> All()
    {
        // Runs while the caller walks it, in the order of the table and not of setting; do not set
        // values meanwhile.
        for (var i = 0; i < ids.Length; i++)
            if (ids[i] != 0)
                yield return (ids[i], values[i]);
    }

    bool TryGet(int id, out ShaderValue value)
    {
        ref var found = ref Find(id);
        var exists = !System.Runtime.CompilerServices.Unsafe.IsNullRef(ref found);
        value = exists ? found : default;
        return exists;
    }

    void SetContent(int id, object? content, Vector4 place = default)
    {
        ref var value = ref Place(id);
        (value.Content, value.Vector) = (content, place);
        value.Length = 0;
        value.Stamp = LastStamp = ShaderValue.NextStamp();
    }

    void SetArray(int id, ReadOnlySpan<float> floats)
    {
        ref var value = ref Place(id);
        // Looks at the present content before it is replaced: 16 floats go into a present array of
        // 32, and Length becomes 16.
        var own = ArrayFor(value.Content, floats.Length);
        floats.CopyTo(own);
        value.Content = own;
        value.Length = floats.Length;
        value.Stamp = LastStamp = ShaderValue.NextStamp();
    }

    static float[] ArrayFor(object? present, int length) => present is float[] floats && floats.Length >= length ? floats : new float[length];

    /// <summary>
    /// Finds the id's place or claims a free one. The reference points into the present array, so
    /// write through it before the next call, which may grow the table.
    /// </summary>
    ref ShaderValue Place(int id)
    {
        if (id <= 0)
            throw new ArgumentOutOfRangeException(nameof(id), id, "Not the id of a shader value.");
        // Eight places take six ids; at the seventh, 7 * 4 > 8 * 3 and the table grows to 16. As
        // this comes before the search, setting a known id in a table that is full so far grows it
        // too.
        if ((count + 1) * 4 > ids.Length * 3)
            Grow();
        var i = id & (ids.Length - 1);
        while (ids[i] != 0 && ids[i] != id)
            i = (i + 1) & (ids.Length - 1);
        if (ids[i] == 0)
        {
            ids[i] = id;
            // Of the place's former owner only a float array survives; vector, length and stamp
            // begin at zero.
            values[i] = new ShaderValue { Content = values[i].Content as float[] };
            count++;
        }
        return ref values[i];
    }

    void Grow()
    {
        var (oldIds, oldValues) = (ids, values);
        ids = new int[Math.Max(oldIds.Length * 2, 8)];
        values = new ShaderValue[ids.Length];
        for (var i = 0; i < oldIds.Length; i++)
        {
            if (oldIds[i] == 0)
                continue;
            // The longer mask moves ids: 10 starts at place 2 of 8, but at place 10 of 16. All ids
            // differ, so looking for a free place is enough.
            var place = oldIds[i] & (ids.Length - 1);
            while (ids[place] != 0)
                place = (place + 1) & (ids.Length - 1);
            (ids[place], values[place]) = (oldIds[i], oldValues[i]);
        }
    }
}
