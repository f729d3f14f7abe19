using Halvor;

namespace Orvex.ZGame;

/// <summary>Decides which of several wanted materials an entity wears: the most important one, of equal ones the newest.</summary>
public sealed class MaterialComp : ZComponent
{
    /// <summary>The most important first, of equal ones the newest.</summary>
    readonly List<MaterialPriority> materialList_ = [];

    int shown;

    public void SwitchMat(int toMatId)
    {
        if (toMatId < 1 || !MaterialPriorityTableBase.Rows.TryGetValue(toMatId, out var row))
            return;
        var current = materialList_.Count > 0 ? materialList_[0].Priority : 0;
        if (materialList_.Find(wanted => wanted.MatId == toMatId) is { } known)
            known.Users++;
        else
            materialList_.Insert(materialList_.FindIndex(wanted => wanted.Priority <= row.MaterialPriority) is >= 0 and var at ? at : materialList_.Count, new(toMatId, row.MaterialPriority));
        if (row.MaterialPriority >= current)
            Show(toMatId);
    }

    /// <summary>One who wanted it no longer does.</summary>
    public void DeleteMat(int matId)
    {
        if (materialList_.Find(wanted => wanted.MatId == matId) is not { } known || --known.Users > 0)
            return;
        materialList_.Remove(known);
        // What is hidden goes unseen.
        if (matId == shown)
            Show(materialList_.Count > 0 ? materialList_[0].MatId : 0);
    }

    public override void OnDestroy()
    {
        materialList_.Clear();
        shown = 0;
    }

    void Show(int matId) => Host.Model?.SetAttr(EAttrModelType.EModelMatId, shown = matId);

    sealed class MaterialPriority(int matId, int priority)
    {
        public readonly int MatId = matId, Priority = priority;
        public int Users = 1;
    }
}
