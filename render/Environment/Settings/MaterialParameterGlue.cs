/*
 * Puts a cache in front of one material and forwards a write only when it differs from what is
 * cached. Floats, colours and vectors share one table, a float being compared by X alone, while
 * textures have their own. Reads go through the same tables and ask the material only on a miss,
 * so a later change made directly on the material goes unnoticed for an ID that is already cached.
 * After Dispose, Mat is null.
 */
namespace Halvor.Rendering;

/// <summary>Stands before a material and writes only what changes, so that values that are pushed in every frame cost nothing while they stay.</summary>
public sealed class MaterialParameterGlue : IDisposable
{
    /// <summary>
    /// Compared with a squared length, so it stands for a distance of 1e-5: a change of 0.000005 in
    /// one channel squares to 2.5e-11 and is skipped, 0.001 squares to 1e-6 and is written.
    /// </summary>
    const float SameColor = 1e-10f;

    readonly bool needClone_;
    readonly Dictionary<int, Texture?> textures_;
    readonly Dictionary<int, Vector4> values_;
    /// <summary>
    /// A keyword is in one set at most, and in neither until it is first switched here, so that
    /// first call reaches the material whatever its state.
    /// </summary>
    readonly HashSet<string> enableKeywords_, disableKeywords_;
    Material? mat_;

    /// <param name="needClone">Works on a copy, so that the shared material stays as it is.</param>
    public MaterialParameterGlue(Material mat, bool needClone, int textureCapacity, int valueCapacity, int keywordCapacity)
    {
        needClone_ = needClone;
        mat_ = needClone ? new Material(mat) : mat;
        textures_ = new(textureCapacity);
        values_ = new(valueCapacity);
        enableKeywords_ = new(keywordCapacity);
        disableKeywords_ = new(keywordCapacity);
    }

    public Material Mat => mat_!;

    public void SetTexture(int nameId, Texture? t)
    {
        if (textures_.TryGetValue(nameId, out var known) && ReferenceEquals(known, t))
            return;
        textures_[nameId] = t;
        Mat.SetTexture(nameId, t);
    }

    public void SetFloat(int nameId, float v)
    {
        if (values_.TryGetValue(nameId, out var known) && Mathf.Approximately(known.X, v))
            return;
        values_[nameId] = new Vector4(v, 0);
        Mat.SetFloat(nameId, v);
    }

    public void SetColor(int nameId, Color v) => SetVector(nameId, v);

    /// <summary>Whether it changes anything.</summary>
    public bool SetVector(int nameId, Vector4 v)
    {
        // The pattern always matches and only names the difference. A skipped value is not stored,
        // so slow drift adds up against the last stored one until it gets through.
        if (values_.TryGetValue(nameId, out var known) && known - v is var change && Vector4.Dot(change, change) < SameColor)
            return false;
        values_[nameId] = v;
        Mat.SetVector(nameId, v);
        return true;
    }

    public void EnableKeyword(string keyword)
    {
        if (!enableKeywords_.Add(keyword))
            return;
        disableKeywords_.Remove(keyword);
        Mat.EnableKeyword(keyword);
    }

    public void DisableKeyword(string keyword)
    {
        if (!disableKeywords_.Add(keyword))
            return;
        enableKeywords_.Remove(keyword);
        Mat.DisableKeyword(keyword);
    }

    public Texture? GetTexture(int nameId) => textures_.TryGetValue(nameId, out var known) ? known : textures_[nameId] = Mat.GetTexture(nameId);
    public float GetFloat(int nameId) => GetVector(nameId).X;
    public Color GetColor(int nameId) => GetVector(nameId);
    public Vector4 GetVector(int nameId) => values_.TryGetValue(nameId, out var known) ? known : values_[nameId] = Mat.GetVector(nameId);

    /// <summary>Knows only what was switched on here.</summary>
    public bool IsKeywordEnabled(string keyword) => enableKeywords_.Contains(keyword);

    public void Dispose()
    {
        if (mat_ is null)
            return;
        // A material that was not copied stays with its caller.
        if (needClone_)
            VeltObject.Destroy(mat_);
        mat_ = null;
    }
}
