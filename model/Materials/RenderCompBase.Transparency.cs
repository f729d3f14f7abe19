namespace Orvex.ZGame;

// Cameras, cutscenes, skills and screens each make parts of a model transparent; together they do so the more.
partial class RenderCompBase
{
    const int Sources = 10;

    sealed class Transparency
    {
        readonly float[] powers = new float[Sources];

        public Transparency() => Reset();

        public float Product
        {
            get
            {
                var product = 1f;
                foreach (var power in powers)
                    product *= power;
                return product;
            }
        }

        public void Set(int source, float power) => powers[source] = power;

        public void Reset() => Array.Fill(powers, 1);
    }

    /// <summary>By the kinds of renderers that a source spoke of.</summary>
    Dictionary<uint, Transparency>? transparencies;

    /// <param name="power">1 shows all, 0 nothing</param>
    /// <param name="sourceType">see <see cref="EModelAlphaSourceType"/></param>
    public void SetDisappear(float power, uint renderType, int sourceType = 0)
    {
        if (!IsBegun)
        {
            DAraz.ZDebug.LogError("RenderCompBase.SetDisappear 异常调用");
            return;
        }
        transparencies ??= [];
        if (!transparencies.TryGetValue(renderType, out var transparency))
            transparencies.Add(renderType, transparency = new());
        transparency.Set(sourceType, power);
        RefreshDisappear(renderType);
    }

    /// <summary>What all sources leave of a kind of renderer. Only those count that spoke of all of it.</summary>
    public float GetDisappearPower(uint renderType, bool withCameraAlpha = true)
    {
        if (!IsBegun)
        {
            DAraz.ZDebug.LogError("RenderCompBase.GetDisappearPower 异常调用");
            return 1;
        }
        var power = 1f;
        if (transparencies != null)
            foreach (var (type, transparency) in transparencies)
                if ((renderType & ~type) == 0)
                    power *= transparency.Product;
        if (withCameraAlpha)
            power *= MathF.Min(AlphaOf(EAttrModelType.ECameraAlpha), AlphaOf(EAttrModelType.ECameraAngleAlpha));
        return Math.Clamp(power, 0, 1);
    }

    public void RefreshDisappear(uint renderType)
    {
        foreach (var mat in Of(renderType))
            mat.SetDisappear(GetDisappearPower(mat.ModelRenderMask));
        if ((renderType & Body) != 0)
            RefreshSimpleShadow();
    }

    void RefreshSimpleShadow() => Model.GetZModelComp<ShadowComp>()?.RefreshSimpleShadowDisappear(GetDisappearPower(Body));

    float AlphaOf(EAttrModelType type) => Model.TryGetAttr<float>(type, out var alpha) ? alpha : 1;
}
