namespace Orvex.ZGame;

/// <summary>The frames in which the model's attributes were last applied.</summary>
public struct ModelExecutedRecord
{
    public int GoTransAttrChanged;
    public int GoScaleAttrChanged;
    public int GoScalePostAttrChanged;
}
