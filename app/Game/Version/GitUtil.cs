/*
 * Runs git as a child process in a given folder and returns what it wrote to standard output. The
 * folder paths are built from the program's base directory, not from the current one. The exit
 * code is not looked at, so a command that git itself rejects shows only in its output.
 */
using System.ComponentModel;
using System.Diagnostics;
using DAraz;

namespace Orvex.Utility;

/// <summary>Asks git about the folders that developers work in. Where there is none, all answers are empty.</summary>
public static class GitUtil
{
    public const string COMMAND_GIT_CUR_BRANCH = "rev-parse --abbrev-ref HEAD", COMMAND_GIT_CUR_COMMIT = "rev-parse HEAD", COMMAND_GIT_CUR_LOG = "log -n 1";

    public static readonly string CLIENT_PATH = Below("../"), CONFIG_PATH = Below("../../orvex-config"), ART_PATH = Below("../../orvex-art"),
        IDL_PATH = Below("../../orvex-idl2"), TOOLS_PATH = Below("../../quilmet-tools"), AUDIO_PATH = Below("../../orvex-audio");

    /// <summary>What git printed, without the line's end.</summary>
    public static string ProcessCommandGit(string workspace, string command)
    {
        try
        {
            // Redirected streams require UseShellExecute to be false.
            var start = new ProcessStartInfo("git", command)
            {
                WorkingDirectory = workspace, UseShellExecute = false, CreateNoWindow = true, RedirectStandardInput = true, RedirectStandardOutput = true,
            };
            using var git = Process.Start(start)!;
            // Read to the end before waiting: git would block on a full pipe that nobody empties,
            // and the wait would not end.
            var output = git.StandardOutput.ReadToEnd();
            git.WaitForExit();
            return output.TrimEnd('\r', '\n');
        }
        catch (Exception e) when (e is Win32Exception or IOException or InvalidOperationException)
        {
            // Process.Start throws a Win32Exception when git or the working folder cannot be
            // found.
            ZDebug.LogWarning(e.Message);
            return "";
        }
    }

    static string Below(string path) => Path.Combine(AppContext.BaseDirectory, path);
}
