using COM.Corvane.PC;
using Engine.Tests;
using Orvex.SDK;
using VeltEngine;
using VeltEngine.Sdft;
using VeltEngine.UI;

namespace Client.Tests.Accounts;

/// <summary>The publisher's dialogs, as the player uses them.</summary>
sealed class Dialogs(LocalWorld world)
{
    /// <summary>Beside the dialogs lies what shows toasts. Closed ones are still there while they fade.</summary>
    const int Toasts = 1;

    /// <summary>What a toast says, or nothing.</summary>
    public static string Toast => CorvaneUIManager.Toast;

    public static void Open() => ZLogin.UserCenter();

    /// <summary>Waits until it is on top, and can be used.</summary>
    public T Await<T>() where T : CorvaneUIElement
    {
        world.StepUntil(() => CorvaneUIManager.Elements is [.., T { Scenode: var node }] elements && node.GetComponent<CanvasGroup>() is { Alpha: 1 }
            && node.Transform.Parent!.ChildCount == elements.Count + Toasts, typeof(T).Name);
        return (T)CorvaneUIManager.Elements[^1];
    }

    public void Write(CorvaneUIElement dialog, string cell, string text)
    {
        var field = Field(dialog, cell);
        UiDriver.Click(field);
        UiDriver.Key(KeyCode.A, KeyCode.LeftControl);
        UiDriver.Type(text);
        Assert.Equal(text, field.text);
    }

    public static SdfInputField Field(CorvaneUIElement dialog, string cell) => dialog.Transform.Find("box/" + cell)!.GetComponentInChildren<SdfInputField>()!;

    public void Press(CorvaneUIElement dialog, string button) => UiDriver.Click(dialog.Transform.Find("box/" + button)!.GetComponent<Button>()!);

    public void AwaitClosed() => world.StepUntil(() => !CorvaneUIManager.HasOverlay);
}
