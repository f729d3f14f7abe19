/*
 * Differs from its base container only in the default name.
 */
namespace Orvex.ZUi;

/// <summary>A whole view.</summary>
public sealed class ZPanel : ZContainer
{
    public new const string DEFAULT_NAME = "ZPanel";

    public override string DefaultName => DEFAULT_NAME;
}
