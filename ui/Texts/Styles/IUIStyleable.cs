namespace Orvex.ZUi;

/// <summary>Part of a view that looks different in a light and in a dark one.</summary>
public interface IUIStyleable
{
    UIStyle UIStyle { get; set; }

    /// <param name="datas">What the view says about this part, at most one element of each kind.</param>
    void ApplyStyle(UIStyle style, ZDictionary<UIStyleOperateDataType, UIStyleElementBase> datas);
}
