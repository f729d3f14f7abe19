/*
 * Pairs one ENecessaryType with its strings; NecessaryConfig reads an array of such groups from
 * JSON.
 */
namespace Orvex.Utility;

public sealed class NecessaryGroup
{
    public ENecessaryType NecessaryType;
    public string[] Conf = [];
}
