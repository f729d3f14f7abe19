using VeltEngine;

namespace VeltContent.Sources;

/// <summary>Says how things sit by places in one list of vectors, since many things share theirs.</summary>
sealed class ModelAdapterConfigTranslation
{
    public static readonly string[] searchInFolders = ["Assets/Art/runtimeres/modeladapter/"];

    const float Centimetres = 100;
    const int Digits = 2;

    readonly Dictionary<Vector3, int> multipleVecHash = [];
    readonly List<Vector3> vectorElements = [];

    public IReadOnlyList<Vector3> VectorElements => vectorElements;

    /// <param name="list">the places of those among position, rotation and scale that are not as usual</param>
    /// <returns>which ones these are, a bit for each</returns>
    public byte CalFlg(Vector3 position, Vector3 rotation, Vector3 scale, out List<int> list)
    {
        list = [];
        var flag = 0;
        ReadOnlySpan<(Vector3 Value, Vector3 Usual)> parts = [(position * Centimetres, default), (rotation, default), (scale, Vector3.One)];
        for (var i = 0; i < parts.Length; i++)
            if (!IsSame(parts[i].Value, parts[i].Usual))
            {
                flag |= 1 << i;
                list.Add(TranslateAdapterParam(parts[i].Value));
            }
        return (byte)flag;
    }

    public static void TranslateModelAdapterConfig() { }

    int TranslateAdapterParam(Vector3 vector)
    {
        vector = new(MathF.Round(vector.X, Digits), MathF.Round(vector.Y, Digits), MathF.Round(vector.Z, Digits));
        if (multipleVecHash.TryGetValue(vector, out var index))
            return index;
        multipleVecHash.Add(vector, index = vectorElements.Count);
        vectorElements.Add(vector);
        return index;
    }

    static bool IsSame(Vector3 a, Vector3 b) => Mathf.Approximately(a.X, b.X) && Mathf.Approximately(a.Y, b.Y) && Mathf.Approximately(a.Z, b.Z);
}
