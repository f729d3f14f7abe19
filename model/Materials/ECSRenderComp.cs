namespace Orvex.ZGame;

/// <summary>The renderers of a model that is drawn with the crowd.</summary>
public sealed class ECSRenderComp : RenderCompBase
{
    public override void AddRenderer(ZModelScenodeBase? modelScenode, EModelRenderPart renderPart)
    {
        if (modelScenode is not ECSZModelScenode body)
            return;
        body.SetRenderLayerMask(FirstLayer);
        if (Renderers[(int)renderPart] == null)
        {
            var mat = ECSZModelRenderMat.Rent();
            mat.Init(body, renderPart, CurrentLod);
            Register(mat);
        }
        else
            body.ShowSharedMaterials();
        OnLodChanged(CurrentLod);
        CalRenderHeight();
    }

    /// <summary>Pieces hang on the body, but go to other layers one by one.</summary>
    public void SetLayer(int layer, uint type)
    {
        foreach (var mat in Of(type))
            mat.ZModelScenode?.SetLayer(layer, false);
    }
}
