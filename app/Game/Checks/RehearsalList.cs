using VeltEngine;

namespace Orvex.Core;

/// <summary>What is drawn behind the sign-in screen, so that play never stands still for it.</summary>
public sealed class RehearsalList : DataAsset
{
    /// <summary>Below <c>effect</c>.</summary>
    public string[] Effects = [];

    /// <summary>Rows of the table of models: who takes part in fights, who only comes into view, whom screens and scenes show, and who talks face to face.</summary>
    public int[] Bodies = [], Neighbours = [], Figures = [], Speakers = [];

    /// <summary>What fighters and figures hold who can.</summary>
    public string Weapon = "";
}
