namespace VeltEngine;

/// <summary>A shader with values, keywords and pass switches of its own.</summary>
public sealed partial class Material : VeltObject, IShaderValues
{
    readonly MaterialPropertyBlock values = new();
    readonly KeywordSet keywords = new();
    readonly HashSet<string> disabledTags = [];
    Shader shader;
    int? queue;

    /// <summary>Changes with the passes that are on, and with the place among other things.</summary>
    int order;

    // The variant is looked up again when the shader or a keyword changed.
    (int Shader, int Own, int Global) variantKey;
    ulong variant;

    public Material(Shader s)
    {
        ArgumentNullException.ThrowIfNull(s);
        shader = s;
        Name = s.Name;
    }

    public Material(Material source) : this(source.shader) => CopyFrom(source);

    /// <summary>Values stay when the shader changes; those it does not know are kept for the next one.</summary>
    public Shader Shader
    {
        get => shader;
        set
        {
            ArgumentNullException.ThrowIfNull(value);
            shader = value;
        }
    }

    /// <summary>Up to 2500 opaque, above transparent. The shader's own unless it was set; -1 returns to that.</summary>
    public int RenderQueue { get => queue ?? shader.Source.Queue; set => (queue, order) = (value < 0 ? null : value, order + 1); }
    public int PassCount => shader.Passes.Length;
    public bool Instancing { get; set; }

    internal MaterialPropertyBlock Values => values;

    internal ulong Variant
    {
        get
        {
            var key = (shader.InstanceId, keywords.Version, Shader.GlobalKeywordVersion);
            if (variantKey != key)
                (variantKey, variant) = (key, shader.Source.VariantOf(keywords));
            return variant;
        }
    }

    /// <summary>Whether the device takes the pass with the present keywords. If not, the compiler has said why.</summary>
    public bool Compiles(int pass) => shader.Passes[pass].Compiles(Variant);

    /// <summary>By the pass's name; -1 when there is none.</summary>
    public int FindPass(string passName) => Array.FindIndex(shader.Passes, pass => pass.Name == passName);

    /// <summary>The first pass with a tag; -1 when there is none.</summary>
    internal int PassTagged(string tag)
    {
        for (var i = 0; i < shader.Passes.Length; i++)
            if (shader.Passes[i].Tag == tag)
                return i;
        return -1;
    }

    /// <summary>Chooses the pass for <see cref="Graphics.DrawMeshNow"/>.</summary>
    public bool SetPass(int pass)
    {
        if ((uint)pass >= (uint)PassCount)
            return false;
        Drawing.Immediate = (this, pass);
        return true;
    }

    /// <summary>Switches passes by their tag, for draws that choose them by tag; a draw by number ignores it.</summary>
    public void SetPassEnabled(string tag, bool on)
    {
        if (on ? disabledTags.Remove(tag) : disabledTags.Add(tag))
            order++;
    }

    public bool IsPassEnabled(string tag) => !disabledTags.Contains(tag);

    public void EnableKeyword(string k) => keywords.Set(k, true);
    public void DisableKeyword(string k) => keywords.Set(k, false);
    public bool IsKeywordEnabled(string k) => keywords.Contains(k);

    /// <summary>Becomes equal to another material, name aside; nothing of its own remains.</summary>
    public void CopyFrom(Material source)
    {
        shader = source.shader;
        queue = source.queue;
        Instancing = source.Instancing;
        values.CopyFrom(source.values);
        keywords.CopyFrom(source.keywords);
        disabledTags.Clear();
        disabledTags.UnionWith(source.disabledTags);
        order++;
    }
}
