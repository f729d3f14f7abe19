using System.Runtime.InteropServices;

namespace VeltEngine;

// In crowds many have a material each, and all of them differ in some numbers only.
public sealed partial class Material
{
    static readonly Dictionary<Hash128, int> likenesses = [];
    static readonly List<int> description = [];

    (ulong Values, int Shader, ulong Variant, int Order) likenessKey;
    int likeness;
    Vector4[] numbers = [];
    ulong numbersOf;
    Shader? numbersFor;

    /// <summary>The same for materials that differ in plain numbers only: shaders read those for each object.</summary>
    internal int Likeness
    {
        get
        {
            var key = (values.LastStamp, shader.InstanceId, Variant, order);
            if (likenessKey == key)
                return likeness;
            likenessKey = key;
            description.Clear();
            description.AddRange((ReadOnlySpan<int>)[shader.InstanceId, (int)Variant, (int)(Variant >> 32), RenderQueue]);
            foreach (var pass in shader.Passes)
                description.Add(IsPassEnabled(pass.Tag) ? 1 : 0);
            foreach (var id in shader.StateIds)
                description.Add((int)SourceOf(id).GetVector(id).X);
            foreach (var (texture, transform) in shader.TextureIds)
            {
                description.Add(SourceOf(texture).GetTexture(texture)?.InstanceId ?? 0);
                description.AddRange(MemoryMarshal.Cast<Vector4, int>([SourceOf(transform).GetVector(transform)]));
            }
            var hash = Hash128.Compute(MemoryMarshal.AsBytes(CollectionsMarshal.AsSpan(description)));
            if (!likenesses.TryGetValue(hash, out likeness))
                likenesses.Add(hash, likeness = likenesses.Count + 1);
            return likeness;
        }
    }

    /// <summary>The shader's properties that are no textures, in its order.</summary>
    internal ReadOnlySpan<Vector4> Numbers
    {
        get
        {
            if (numbersOf == values.LastStamp && ReferenceEquals(numbersFor, shader))
                return numbers;
            (numbersOf, numbersFor) = (values.LastStamp, shader);
            var all = shader.Numbers;
            if (numbers.Length != all.Length)
                numbers = new Vector4[all.Length];
            for (var i = 0; i < all.Length; i++)
            {
                var value = SourceOf(all[i].Id).GetVector(all[i].Id);
                numbers[i] = all[i].IsColor ? (Vector4)((Color)value).Linear : value;
            }
            NumbersStamp = -1;
            return numbers;
        }
    }

    /// <summary>Where they lie in the <see cref="VertexMemory"/>, and for how long.</summary>
    internal uint NumbersPlace { get; set; }
    internal int NumbersStamp { get; set; } = -1;
}
