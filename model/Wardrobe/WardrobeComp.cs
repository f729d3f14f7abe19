using DAraz;
using Orvex.Utility.Quality;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>A part of a model that shows what attributes name. What is shown stays until the new look is complete.</summary>
public abstract class WardrobeComp : ZModelComp
{
    readonly LoadTurns turns = new();
    bool isDirty, isLodChange;

    public override EModelLod CullLod => EModelLod.ECulling;

    /// <summary>What the log says when a new look could not be loaded.</summary>
    private protected virtual string LoadError => "load model error";

    /// <summary>Attributes changed.</summary>
    public void RefreshData()
    {
        if (IsLoadFinished)
            Change(false).Forget();
        else
            isDirty = true;
    }

    /// <summary>Loads what the attributes name, beside what is shown.</summary>
    private protected abstract VeltTask Prepare(LoadTurn turn);

    private protected abstract void Apply();

    /// <summary>Hair, wings and cloth of a piece swing once it hangs on the body.</summary>
    /// <param name="type">the attribute that names it</param>
    private protected void LetSwing(EAttrModelType type, ZModelScenodeBase? piece) => Model.GetZModelComp<DynamicBoneComp>()?.Follow(type, piece);

    /// <summary>The player and whoever is shown on a screen has another shape now.</summary>
    private protected void TellShapeChanged()
    {
        if (Model.IsPlayerOrShow && !isLodChange)
            QualityGradeSetting.ClearAAHistory();
    }

    protected override VeltTask OnLoading() => Prepare();

    protected override void OnLoaded() => Apply();

    protected override void AfterLoaded()
    {
        base.AfterLoaded();
        if (!isDirty)
            return;
        isDirty = false;
        RefreshData();
    }

    protected override void OnLodChanged(EModelLod lastLod) => Change(true).Forget();

    protected override void OnUnload()
    {
        isDirty = false;
        turns.End();
    }

    async VeltTask Prepare()
    {
        var turn = turns.Begin();
        try
        {
            await Prepare(turn);
        }
        finally
        {
            turns.End(turn);
        }
    }

    async VeltTask Change(bool isLodChange)
    {
        try
        {
            await Prepare();
            if (!IsLoadFinished)
                return;
            this.isLodChange = isLodChange;
            Apply();
            this.isLodChange = false;
        }
        catch (ZCancelException)
        {
        }
        catch (Exception e)
        {
            ZDebug.LogError(e, LoadError);
        }
    }
}
