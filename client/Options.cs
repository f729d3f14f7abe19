/*
 * Reads the command line in one pass into flags that the start of the program acts on. TryRead
 * stops at the first argument it cannot take and gives a message for the user; rules between
 * options are checked after the pass, when all of them are known.
 */
namespace Vexor;

/// <summary>What the program was asked to do on its command line.</summary>
sealed class Options
{
    /// <summary>
    /// Written by hand beside the switch in TryRead: an option added to one has to be added to the
    /// other.
    /// </summary>
    public const string Usage = """
        Usage: vexor [options] [vexor://args?...]

          --account NAME  sign in to a local server as NAME, else as player1
          --headless      run without a window
          --hidden        draw into a window that is not shown
          --frames N      end after N frames
          --debug-flows   let tools on this machine watch flows
          --development   tools for developers: F12 lists them
          --scene NAME    with --development: open a scene for trials in place of the game
          --help          show this text

        A launch link sets where the program connects to. Its parameters are env=product|preview|test, entry=ADDRESS,
        hotupdate=true|false, porpex=CHANNEL, globbin=CHANNEL, nimbraprerelease=true|false, and it ends with time= and
        signature=. Links without a valid signature are ignored.
        """;

    public bool Help { get; private set; }
    public bool Headless { get; private set; }
    public bool Hidden { get; private set; }

    public bool DebugFlows { get; private set; }

    public bool Development { get; private set; }

    /// <summary>Null for the game.</summary>
    public string? Scene { get; private set; }

    /// <summary>
    /// Goes to EngineHost.Run as it is, so without --frames the limit is int.MaxValue.
    /// </summary>
    public int Frames { get; private set; } = int.MaxValue;

    /// <summary>
    /// On false, options holds only what was read before the fault and error says why; on true,
    /// error is empty.
    /// </summary>
    public static bool TryRead(ReadOnlySpan<string> arguments, out Options options, out string error)
    {
        options = new();
        error = "";
        for (var i = 0; i < arguments.Length; i++)
        {
            switch (arguments[i])
            {
                // Reading goes on after this, so "--help --foo" still fails over --foo.
                case "--help" or "-h": options.Help = true; break;
                case "--headless": options.Headless = true; break;
                case "--hidden": options.Hidden = true; break;
                case "--debug-flows": options.DebugFlows = true; break;
                case "--development": options.Development = true; break;
                // When a guard fails, as for "--frames 0", the argument falls through to the last
                // case, which picks the message for it.
                case "--frames" when i + 1 < arguments.Length && int.TryParse(arguments[i + 1], out var frames) && frames > 0:
                    options.Frames = frames;
                    i++;
                    break;
                // The engine reads links and the account itself.
                case var link when link.Contains("://"): break;
                // The name is stepped over, or the next round would take it for an unknown option.
                case "--account" when i + 1 < arguments.Length: i++; break;
                case "--scene" when i + 1 < arguments.Length: options.Scene = arguments[++i]; break;
                case var unknown:
                    error = unknown switch
                    {
                        "--frames" => "--frames needs a number above 0.",
                        "--account" or "--scene" => $"{unknown} needs a name.",
                        _ => $"Unknown option {unknown}. See --help.",
                    };
                    return false;
            }
        }
        // Checked after the loop, so that the two may come in either order.
        if (options is { Scene: not null, Development: false })
        {
            error = "--scene needs --development.";
            return false;
        }
        return true;
    }
}
