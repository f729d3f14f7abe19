using VeltEngine;

namespace Orvex.Core;

/// <summary>What is drawn behind the sign-in screen, so that play never stands still for it.</summary>
public sealed class RehearsalList : DataAsset
{
    /// <summary>Below <c>effect</c>.</summary>
    public string[] Effects = [];

    /// <summary>Rows of the table of models: those that are met in the world, and those that screens and scenes show.</summary>
    public int[] Bodies = [], Figures = [];
}
