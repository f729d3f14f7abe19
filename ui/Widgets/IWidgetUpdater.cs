namespace Orvex.ZUi;

/// <summary>Has work in every frame while it is registered with <see cref="ZUiRoot"/>.</summary>
public interface IWidgetUpdater
{
    /// <returns>True when it is done and needs no further calls.</returns>
    bool UpdateWidget(float deltaTime);
}
