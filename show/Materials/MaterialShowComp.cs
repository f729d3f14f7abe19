using Zproto;

namespace Orvex.ZGame;

/// <summary>Changes how bodies look, each kind of change by infos of its own.</summary>
[SupportBeAttacked]
public sealed class MaterialShowComp : ZShowComp<ZMaterialOutLineShowInfo, MaterialData>
{
    public override bool IsPlayBeHitAdvance => true;
    protected override EShowDataAssetType Kind => EShowDataAssetType.EMaterial;
    protected override bool PlaysPassive => false;

    public override void PlayBeHit(ZShowDataCore? showDataCore, long showId, int categoryId, int hitIndex, SyncDamageInfo? damageInfo, List<Vector3> hitPosList, float passedTime)
    {
        for (var i = 0; i < hitPosList.Count && showDataCore is not null; i++)
            Start(showDataCore, Show.ShowContext.AttackerUuid, showId, categoryId, false, Any, hitIndex);
    }

    protected override void Start(MaterialData record, long showId, int categoryId)
    {
        // Nobody would end the loop of a hit.
        if (record.BaseShare is { isAttack: false, IsLoop: true })
            return;
        switch (record.Share.materialType)
        {
            case EShowMaterialType.EOutLine: base.Start(record, showId, categoryId); break;
            case EShowMaterialType.EClip or EShowMaterialType.EDisappear: Start<ZMaterialDisappearShowInfo>(record, showId, categoryId); break;
            case EShowMaterialType.EDissolution: Start<ZMaterialDissolutionShowInfo>(record, showId, categoryId); break;
            case EShowMaterialType.EChangeMat: Start<ZMaterialChangeShowInfo>(record, showId, categoryId); break;
            case EShowMaterialType.EAbnormal: Start<ZMaterialAbnormalShowInfo>(record, showId, categoryId); break;
            case EShowMaterialType.EWeaponEdgeLight: Start<ZMaterialWeaponEdgeLightShowInfo>(record, showId, categoryId); break;
            case EShowMaterialType.EModelResonance: Start<ZMaterialModelResonanceShowInfo>(record, showId, categoryId); break;
            case EShowMaterialType.ECharacterGhost: Start<ZCharacterGhostShowInfo>(record, showId, categoryId); break;
            case EShowMaterialType.EPowerBody: Start<ZMaterialPowerBodyShowInfo>(record, showId, categoryId); break;
            case EShowMaterialType.EDarkShadow: Start<ZMaterialDarkShadowInfo>(record, showId, categoryId); break;
            case EShowMaterialType.EEmission: Start<ZMaterialEmissionColorShowInfo>(record, showId, categoryId); break;
            case EShowMaterialType.EStone: Start<ZMaterialStoneColorShowInfo>(record, showId, categoryId); break;
            case EShowMaterialType.EEmote: Start<ZMaterialEmoteShowInfo>(record, showId, categoryId); break;
            case EShowMaterialType.EChangeTexture: Start<ZMaterialChangeTextureShowInfo>(record, showId, categoryId); break;
            case EShowMaterialType.EOutlineShape: Start<ZMaterialOutlineShapeShowInfo>(record, showId, categoryId); break;
        }
    }
}
