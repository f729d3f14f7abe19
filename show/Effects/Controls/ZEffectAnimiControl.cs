/*
 * Writes a list of animated values into the property block of one renderer. The base class counts
 * the time and calls ZUpdate, which evaluates each property at the current progress and sends the
 * block back once.
 */
using DAraz;
using Orvex.ZGame;
using VeltEngine;

namespace Orvex.ZEffect;

/// <summary>Moves values of a renderer's material along curves.</summary>
public sealed class ZEffectAnimiControl : ZEffectControl
{
    /// <summary>
    /// Indexed by the number of a PropertyName, so the order must match that enum.
    /// </summary>
    static readonly int[] PropertyName_ = [Shader.PropertyId("_MainTex"), Shader.PropertyId("_AniIndex"), Shader.PropertyId("_ClipOS")];

    [SerializeField] EffectProperty[]? m_EffectProperty = null;

    protected override void ZUpdate()
    {
        if (m_EffectProperty is null)
            return;
        if (!render_)
        {
            ZDebug.LogError((Transform.Parent?.Name ?? "") + "---" + Name + "->特效没有指定的渲染器");
            return;
        }
        var block = ZMaterialPropertyBlock.Rent();
        // Starts from the renderer's present block, so values set by others are kept.
        render_!.GetPropertyBlock(block.Mpb);
        foreach (ref readonly var property in m_EffectProperty.AsSpan())
            Operator(property, block.Mpb);
        render_.SetPropertyBlock(block.Mpb);
        ZMaterialPropertyBlock.Return(ref block!);
    }

    void Operator(in EffectProperty property, MaterialPropertyBlock values)
    {
        var id = PropertyName_[(int)property.m_Name];
        // The type decides which field of the property counts; a type without a case writes
        // nothing.
        switch (property.m_PropertyType)
        {
            case PropertyType.IsFloat: values.SetFloat(id, property.OperatorFloat(progress)); break;
            case PropertyType.IsColor: values.SetColor(id, property.OperatorColor(progress)); break;
            case PropertyType.IsVector: values.SetVector(id, property.OperatorVector(progress)); break;
            case PropertyType.IsTexture: values.SetTexture(id, property.OperatorTexture()); break;
        }
    }
}
