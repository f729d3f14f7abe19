namespace Orvex.ZUi;

// How tools fill a binder; the running game calls none of this.
partial class ZUIBinder
{
    const string OwnObject = "trans_main";

    /// <summary>The object that is to be taken in, with all below it on demand.</summary>
    public RectTransform? AutoImportTrans;
    public bool ImportChildNode;

    public void OnAutoImportTransChanged()
    {
        if (!AutoImportTrans)
            return;
        ImportTransChildNode(AutoImportTrans!);
        AutoImportTrans = null;
    }

    public void ImportTransChildNode(Transform node)
    {
        ImportTransComponent(node);
        if (ImportChildNode)
            foreach (var child in node)
                ImportTransChildNode(child);
    }

    /// <summary>Binds the most special component: the one whose kind has the highest number.</summary>
    public void ImportTransComponent(Transform node)
    {
        foreach (var type in Enum.GetValues<UIBinderType>().OrderDescending())
            if (type != UIBinderType.Null && node.GetComponent(type.ToString()) is { } found)
            {
                UIBinderList.Add(new(node.Name, type, found, false));
                return;
            }
    }

    public void AddBinderTemp(ZUiBinderTemp? temp)
    {
        if (temp && temp!.Temp)
            temp.Temp!.UIBinderList.ForEach(addUiBindInfo);
    }

    public void addUiBindInfo(BinderConfigInfo info)
    {
        if (UIBinderList.Exists(known => known.Name == info.Name))
            return;
        var target = info.Name == OwnObject ? Transform : Transform.Find(info.Path);
        if (target?.GetComponent(info.Type.ToString()) is { } found)
            UIBinderList.Add(new(info.Name, info.Type, found, info.BindUIComp));
    }

    /// <summary>Takes away what a binder replaces.</summary>
    public void ClearZWidget()
    {
        var parts = new List<ZUIPlacedPart>();
        GetComponentsInChildren(true, parts);
        parts.ForEach(DestroyImmediate);
    }
}
