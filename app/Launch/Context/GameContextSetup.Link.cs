/*
 * Turns the query of a signed launch link into settings of the run context. ReadLaunchCommand
 * checks the form and the signature of the link, cuts the signature off and hands each parameter
 * to Apply, which sets the one value that the name selects. Setup calls this after the platform
 * config is applied, so the link's values replace configured ones.
 */
using System.Globalization;
using Orvex.Core;
using ZResource;

namespace Orvex.Launch;

public static partial class GameContextSetup
{
    const string SignatureStart = "&signature=";

    /// <summary>A link "vexor://args?..." may send the run to other servers; without the publisher's signature it changes nothing.</summary>
    internal static void ReadLaunchCommand(string link)
    {
        if (!Uri.TryCreate(link, UriKind.Absolute, out var address) || address is not { Scheme: "vexor", Host: "args" } || !SignatureHelper.VerifyLaunchCommand(link))
            return;
        // Only this part is signed.
        var signed = link[..link.IndexOf(SignatureStart, StringComparison.Ordinal)];
        foreach (var parameter in signed[(signed.IndexOf('?') + 1)..].Split('&'))
            Apply(parameter);
    }

    static void Apply(string parameter)
    {
        var split = parameter.IndexOf('=');
        if (split < 0)
            return;
        // Unescaping comes after the splits, so an escaped separator stays within the value:
        // "a%26b" becomes "a&b".
        var value = Uri.UnescapeDataString(parameter[(split + 1)..]);
        // Names and fixed words match in any case, while the entry uses the value as written. A
        // pair that fits no case changes nothing.
        switch (parameter[..split].ToLowerInvariant(), value.ToLowerInvariant())
        {
            case ("env", "product"):
                GameContext.Environment = GameContext.GameEnvironment.Product;
                break;
            case ("env", "preview"):
                GameContext.Environment = GameContext.GameEnvironment.Preview;
                break;
            case ("env", "test"):
                GameContext.Environment = GameContext.GameEnvironment.Test;
                break;
            case ("entry", _):
                GameContext.Domain = value;
                break;
            // A number that cannot be read fails the guard, so the configured channel stays.
            case ("porpex", _) when ReadChannel(value, out var channel):
                GameContext.PorpexChannel = channel;
                break;
            case ("globbin", _) when ReadChannel(value, out var channel):
                GameContext.GlobbinChannel = channel;
                break;
            case ("hotupdate", "true" or "false"):
                GameContext.EnableHotUpdate = bool.Parse(value);
                break;
            case ("nimbraprerelease", "true" or "false"):
                GameContext.IsNimbraPreRelease = bool.Parse(value);
                break;
        }
    }

    /// <summary>
    /// NumberStyles.None takes digits only: "12" gives 12, while "+12", " 12", an empty text and
    /// anything above 4294967295 are refused.
    /// </summary>
    static bool ReadChannel(string text, out uint channel) => uint.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out channel);
}
