using Orvex.Core;
using Orvex.Utility;
using Zproto;

namespace Orvex.ZGame;

// The model that is seen of the entity.
partial class ZEntity
{
    /// <summary>Gives the old body back.</summary>
    public void SetModel(ZModel? newModel)
    {
        if (Model is { } model)
            ZModelManager.Instance.ReturnModel(ref model!);
        Model = newModel;
    }

    /// <summary>The body of a character follows from who it is.</summary>
    protected int FindCharacterModel() =>
        ZModelManager.Instance.GetModelIdByGenderAndSize(GetAttr<int>(EAttrType.AttrGender), GetAttr<int>(EAttrType.AttrBodySize));

    /// <summary>Draws the body on the layer that the scene wants.</summary>
    protected void SetConfiguredLayer()
    {
        if (Row is { } row)
            Model!.SetAttrGoLayer(row.GoLayer < 0 ? ZLayerUtils.LAYER_SCENE_OBJECT : row.GoLayer);
    }

    bool InitModel()
    {
        var isShifted = InitShapeShift(out var isUseMainTemplate);
        Model = ZModelManager.Instance.RentZModel(ModelId, EModelType.ENone, GameContext.UseECSModel ? EModelCreator.ECS : EModelCreator.Normal);
        if (Model == null)
            return false;
        Model.Init(ModelId, isShifted, isUseMainTemplate, this);
        ZModelManager.Instance.AddModel(Model, true);
        return true;
    }

    /// <summary>An entity may come into view in the shape of another one.</summary>
    bool InitShapeShift(out bool isUseMainTemplate)
    {
        isUseMainTemplate = false;
        if (!PureComponents.Has<ShapeshiftComponent>() || GetAttr<int>(EAttrType.AttrShapeshiftType) is var type && type == 0)
            return false;
        this.SetIsInShapeShift(true);
        isUseMainTemplate = GetAttr<int>(EAttrType.AttrShapeshiftProfessionId) >= 0;
        if (GetAttr<int>(EAttrType.AttrShapeshiftConfigId) is not (> 0 and var configId)
            || !SceneConfigMgr.Instance.TryGetModelIdByBaseId(configId, (EEntityType)type, out var modelId))
            return false;
        ModelId = modelId;
        return true;
    }

    /// <summary>Bosses of dungeons and what they summon are seen however far they are, and others for whom the scene says so.</summary>
    bool IsSeenFromFar() => (IsBoss && SceneMgr.Instance.SceneSubType == ESceneSubType.SceneSubTypeDungeon)
        || Row is { IsIndependentView: true }
        || (TopSummoner is { } summoner && (summoner.IsBoss || summoner.GetLocalAttrIsIndependentView()));
}
