using DAraz;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>How a garment or an earring looks before anybody dyes it, how it glitters, and how its cloth swings.</summary>
public sealed class ZModelMatDefaultPropertyConfig : DataAsset
{
    const int Colors = 5;

    /// <summary>The main colour and the four that can be dyed. One of nothing but zeros leaves what is there.</summary>
    public Vector4[] BaseColor = new Vector4[Colors];

    /// <summary>Those of the socks that belong to a suit.</summary>
    public Vector4[] Socks_BaseColor = new Vector4[Colors];
    public float Socks_SpecRange, Socks_SpecStep;
    public Vector4 Socks_Color;

    /// <summary>By how many metres its soles raise the body.</summary>
    public float Height;
    public float IsFlow, Flow_U, FlowIntensity, FlowScale, IsStar, EquipColorSwitch;

    /// <summary>Address of the picture that says where it glitters.</summary>
    public string FashionStarNoise = "";
    public Dissolve dissolveData;
    public Flow flowData;
    public Distort distortData;
    public Dictionary<EDynamicBonePart, DBJTemplate?> DynamicBoneConfigs = [];

    [Serializable]
    public struct Dissolve
    {
        public Vector4 DissolveParams, NoiseMapST, RimColor;
        public float RimWidth;
    }

    [Serializable]
    public struct Flow
    {
        public float uvSelect, Density, Intensity;
        public Vector4 FlowMapST;
        public float Speed;
        public Vector4 FlowColor;
    }

    [Serializable]
    public struct Distort
    {
        public Vector4 DistortParams, NoisetMapST;
    }

    /// <summary>All but the colours of the socks and the picture of the glitter. Colours and bones stay shared.</summary>
    public void Copy(ZModelMatDefaultPropertyConfig other)
    {
        (BaseColor, Height, EquipColorSwitch) = (other.BaseColor, other.Height, other.EquipColorSwitch);
        (Socks_SpecRange, Socks_SpecStep, Socks_Color) = (other.Socks_SpecRange, other.Socks_SpecStep, other.Socks_Color);
        (IsFlow, Flow_U, FlowIntensity, FlowScale, IsStar) = (other.IsFlow, other.Flow_U, other.FlowIntensity, other.FlowScale, other.IsStar);
        (dissolveData, flowData, distortData) = (other.dissolveData, other.flowData, other.distortData);
        DynamicBoneConfigs = other.DynamicBoneConfigs;
    }

    public void ApplyDynamicBoneConfig(DynamicBoneComp? dcComp)
    {
        if (dcComp?.Body is not { } body)
            return;
        foreach (var (part, template) in DynamicBoneConfigs)
            if (template == null)
                ZDebug.LogError("{0}的{1}动态骨骼配置为空", Name, part);
            else
                foreach (var chain in ChainsOf(part))
                    body.SetTemplate(chain, template);
    }

    static string[] ChainsOf(EDynamicBonePart part) => part switch
    {
        EDynamicBonePart.LowerHemline => ["bo_qb_root_pelvis"],
        EDynamicBonePart.UpperHemline => ["bo_qb_root_spine1"],
        EDynamicBonePart.Cloak => ["bo_pf_root_spine2"],
        EDynamicBonePart.Sleeve => ["L_Clavicle_J", "R_Clavicle_J"],
        _ => [],
    };
}
