/*
 * Checks what a text field keeps of its input, which events its listeners in Lua hear, and that
 * the input mode changes while a field is selected. Selection goes through ZUiRoot, and a frame
 * has to pass before the input mode is read.
 */
using Engine.Tests;
using Orvex.ZInput;
using Orvex.ZUi;
using VeltEngine;

namespace Client.Tests;

public sealed class InputFieldTests(RunningGame game) : ViewStage(game)
{
    /// <summary>
    /// The second text is a verbatim string: it holds a backslash and a letter, not a line break or
    /// a tab. In the fifth, taking out the inner tag leaves &lt;b&gt;x, which must be cleaned once
    /// more to give x.
    /// </summary>
    [Theory]
    [InlineData("<b>Mia</b>", "Mia")]
    [InlineData(@"a\nb\tc", "abc")]
    [InlineData("<s>x</s>", "x</s>")]
    [InlineData("<color=#ff0000>{*icon*}red</color> <link=a>b</link>", "red b")]
    [InlineData("<<b>b>x", "x")]   // what is left must not be markup either
    [InlineData("1 < 2", "1 < 2")]
    public void Markup_cannot_be_typed(string typed, string text)
    {
        var field = Add<ZSdftInputField>();
        field.text = typed;
        Assert.Equal((text, text.Length), (field.text, field.CalculatePlaces()));
    }

    [Fact]
    public void Scripts_hear_what_happens_to_the_field()
    {
        var field = Add<ZSdftInputField>();
        Run("""
            heard = {}
            function listen(field)
                local function hear(what) return function(value) heard[#heard + 1] = what .. "=" .. tostring(value) end end
                field:AddSelectListener(hear("selected"))
                field:AddListener(hear("changed"))
                field:AddSubmitListener(hear("submitted"))
                field:AddEndEditListener(hear("ended"))
                field:AddEscCancelListener(hear("cancelled"))
            end
            """);
        using (var listen = Orvex.LuaClient.GetMainState().GetFunction("listen")!)
            listen.Call(field);
        ZUiRoot.Instance.SetSelectedScenode(field.Scenode);
        UiDriver.Type("ab");
        UiDriver.Key(KeyCode.Return);
        // Leaving the field raises the end of editing before the deselection; "cancelled" is not
        // heard, as nothing was cancelled.
        ZUiRoot.Instance.EventSystem!.SetSelected(null);
        Assert.Equal("selected=true changed=a changed=ab submitted=ab ended=ab selected=false", Eval<string>("return table.concat(heard, ' ')"));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]   // nobody deselects a field that is gone
    public void The_character_gets_no_keys_while_one_types(bool closes)
    {
        var modes = ZInputMapModeMgr.Instance;
        var (first, second) = (Add<ZSdftInputField>(), Add<ZSdftInputField>());
        ZUiRoot.Instance.EventSystem!.SetSelected(null);
        EngineHost.Step(0.02f);
        var before = modes.InputMode;
        var seen = new List<EInputMode>();
        // Going from one field to the next must not give the keys back in between.
        foreach (var node in new[] { first.Scenode, second.Scenode })
        {
            ZUiRoot.Instance.SetSelectedScenode(node);
            EngineHost.Step(0.02f);
            seen.Add(modes.InputMode);
        }
        // The player comes into another scene.
        modes.ClearInputMode(before);
        EngineHost.Step(0.02f);
        seen.Add(modes.InputMode);
        if (closes)
            second.Scenode.SetActive(false);
        else
            ZUiRoot.Instance.EventSystem!.SetSelected(null);
        EngineHost.Step(0.02f);
        seen.Add(modes.InputMode);
        // If the mode had been Default from the beginning, the comparison below could not show
        // that it changes and returns.
        Assert.NotEqual(EInputMode.Default, before);
        Assert.Equal([EInputMode.Default, EInputMode.Default, EInputMode.Default, before], seen);
    }
}
