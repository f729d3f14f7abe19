using VeltEngine.EventSystems;

namespace VeltEngine.UI;

/// <summary>Sizes that layouts give to its object, whatever stands on it; -1 leaves one to the others.</summary>
public class LayoutElement : UIBehaviour, ILayoutElement
{
    [SerializeField] bool ignoreLayout_;
    [SerializeField] float minWidth_ = -1;
    [SerializeField] float preferredWidth_ = -1;
    [SerializeField] float flexibleWidth_ = -1;
    [SerializeField] float minHeight_ = -1;
    [SerializeField] float preferredHeight_ = -1;
    [SerializeField] float flexibleHeight_ = -1;
    [SerializeField] int layoutPriority_ = 1;

    /// <summary>Groups leave the object where it is.</summary>
    public bool IgnoreLayout { get => ignoreLayout_; set => Change(ref ignoreLayout_, value); }

    public virtual void CalculateLayoutInputHorizontal() { }
    public virtual void CalculateLayoutInputVertical() { }
    public virtual float minWidth { get => minWidth_; set => Change(ref minWidth_, value); }
    public virtual float preferredWidth { get => preferredWidth_; set => Change(ref preferredWidth_, value); }
    public virtual float flexibleWidth { get => flexibleWidth_; set => Change(ref flexibleWidth_, value); }
    public virtual float minHeight { get => minHeight_; set => Change(ref minHeight_, value); }
    public virtual float preferredHeight { get => preferredHeight_; set => Change(ref preferredHeight_, value); }
    public virtual float flexibleHeight { get => flexibleHeight_; set => Change(ref flexibleHeight_, value); }
    public virtual int layoutPriority { get => layoutPriority_; set => Change(ref layoutPriority_, value); }

    void Change<T>(ref T field, T value) where T : IEquatable<T>
    {
        if (field.Equals(value))
            return;
        field = value;
        if (IsActive())
            LayoutRebuilder.MarkForRebuild((RectTransform)Transform);
    }
}
