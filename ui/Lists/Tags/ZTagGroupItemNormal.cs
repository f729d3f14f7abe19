namespace Orvex.ZUi;

/// <summary>Has another picture, colour or size while it is selected, and other parts that show.</summary>
public sealed class ZTagGroupItemNormal : ZTagGroupItemBase
{
    public ZImage? img;
    public Sprite? Sprite_UnSelect;
    public Sprite? Sprite_Selected;

    /// <summary>The image takes the size of each picture.</summary>
    public bool setNativeSize;
    public Color ImgColor_UnSelect = Color.White;
    public Color ImgColor_Selected = Color.White;
    public ZWidget[]? selectedActiveObjs;
    public ZWidget[]? unSelectActiveObjs;

    /// <summary>Without one the image keeps its size.</summary>
    public Vector2 vec_Selected;

    /// <summary>The size that the image had at first.</summary>
    public Vector2 vec_UnSelect;

    bool isMeasured;

    /// <summary>Replaces the first part that shows only in this state.</summary>
    public void AddActiveObj(ZWidget go, bool select)
    {
        ref var parts = ref select ? ref selectedActiveObjs : ref unSelectActiveObjs;
        if (parts is { Length: > 0 })
            parts[0] = go;
        else
            parts = [go];
    }

    public override void Fresh(bool isSelected)
    {
        if (img)
            Show(img!, isSelected);
        foreach (var part in selectedActiveObjs ?? [])
            part.SetVisible(isSelected, true);
        foreach (var part in unSelectActiveObjs ?? [])
            part.SetVisible(!isSelected, true);
    }

    void Show(ZImage image, bool isSelected)
    {
        if (Sprite_Selected && Sprite_UnSelect)
        {
            image.Sprite = isSelected ? Sprite_Selected : Sprite_UnSelect;
            if (setNativeSize)
                image.SetNativeSize();
        }
        image.color = isSelected ? ImgColor_Selected : ImgColor_UnSelect;
        if (vec_Selected == Vector2.Zero)
            return;
        var rect = (RectTransform)image.Transform;
        if (!isMeasured)
            (vec_UnSelect, isMeasured) = (rect.SizeDelta, true);
        rect.SizeDelta = isSelected ? vec_Selected : vec_UnSelect;
    }
}
