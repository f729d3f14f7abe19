/*
 * Turns twelve animated numbers into material parameters. Each Update compares them with the last
 * ones written, mixes the two end values of each entry whose number changed, and puts the result
 * into a property block for the entry's material slot. The blocks then go to this object's
 * renderer and to those in LodObjs, so the shared materials themselves stay unchanged.
 */
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>Lets clips animate values of materials: they move its numbers from 0 to 1, and each stands for a way between two values.</summary>
public sealed class ZAnimMaterial : VeltBehaviour
{
    const float Gamma = 0.45f;

    public enum MatParamType { FloatValue = 0, ColorValue = 1 }

    [Serializable]
    public sealed class MatAnimData
    {
        public bool Mut;
        public string ParamName = "";
        public MatParamType MatParamType;
        public float StartFloat, EndFloat;
        public Color StartColor, EndColor;
        /// <summary>
        /// UseValueIndex counts from 0, so 0 stands for Value1 and 11 for Value12.
        /// </summary>
        public int MatIndex, UseValueIndex;
    }

    public List<MatAnimData> AnimData = [];
    public float Value1, Value2, Value3, Value4, Value5, Value6, Value7, Value8, Value9, Value10, Value11, Value12;

    /// <summary>The same thing as it is seen from afar.</summary>
    public Scenode?[] LodObjs = [];

    /// <summary>
    /// Starts at zeros, so a value that is 0 from the start writes nothing until it changes.
    /// </summary>
    readonly float[] valueCaches_ = new float[12];
    readonly Dictionary<int, MaterialPropertyBlock> blockDic = [];
    Renderer? r;

    protected override void Start() => r = GetComponent<Renderer>();

    protected override void Update()
    {
        if (r is not { } renderer || !renderer)
            return;
        var (isChanged, waiting) = (false, 0);
        ReadOnlySpan<float> values = [Value1, Value2, Value3, Value4, Value5, Value6, Value7, Value8, Value9, Value10, Value11, Value12];
        foreach (var data in AnimData)
        {
            // The cast to uint turns a negative index into a huge one, so a single comparison
            // rejects both ends.
            if (data.Mut || (uint)data.UseValueIndex >= (uint)values.Length || values[data.UseValueIndex] == valueCaches_[data.UseValueIndex])
                continue;
            var id = Shader.PropertyId(data.ParamName);
            var materials = renderer.SharedMaterials;
            if ((uint)data.MatIndex >= (uint)materials.Length || materials[data.MatIndex]?.Has(id) != true)
            {
                // The material may still come.
                waiting |= 1 << data.UseValueIndex;
                continue;
            }
            if (!blockDic.TryGetValue(data.MatIndex, out var block))
                blockDic[data.MatIndex] = block = new();
            var at = Math.Clamp(values[data.UseValueIndex], 0, 1);
            if (data.MatParamType == MatParamType.FloatValue)
                block.SetFloat(id, data.StartFloat + at * (data.EndFloat - data.StartFloat));
            else
                block.SetColor(id, Brighten(Color.Lerp(data.StartColor, data.EndColor, at)));
            isChanged = true;
        }
        if (!isChanged)
            return;
        // A value whose material was missing is stored as NaN, which equals nothing, so the next
        // Update tries it again.
        for (var i = 0; i < values.Length; i++)
            valueCaches_[i] = (waiting & 1 << i) == 0 ? values[i] : float.NaN;
        foreach (var (index, block) in blockDic)
        {
            renderer.SetPropertyBlock(block, index);
            foreach (var far in LodObjs)
                if (far)
                    far!.GetComponent<Renderer>()?.SetPropertyBlock(block, index);
        }
    }

    /// <summary>
    /// Raises each channel, alpha included, to the power 0.45: 0.5 becomes about 0.73, while 0 and
    /// 1 stay.
    /// </summary>
    static Color Brighten(Color c) => new(MathF.Pow(c.R, Gamma), MathF.Pow(c.G, Gamma), MathF.Pow(c.B, Gamma), MathF.Pow(c.A, Gamma));
}
