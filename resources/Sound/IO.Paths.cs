using System.Text;
using Sonvex;
using ZResource;

namespace ZAdareIO;

unsafe partial class IO
{
    /// <summary>These are needed before the packages are open. They have places of their own.</summary>
    static readonly string[] initializationBanks = ["Init.bnk", "PreHotUpdate.bnk"];

    static string LanguagePath => SoundEngine.Language + "/";

    /// <summary>The path of a bank named by text, or of media named by number. Null when the name gives none.</summary>
    internal static string? GetFilePath(nint name, int oneCharSize, FileSystemFlags* flags)
    {
        var path = oneCharSize switch
        {
            TextName when TextOf(name) is { } text => IsVoice(text) ? LanguagePath + text : text,
            FileId => $"Media/{(flags != null && flags->bIsLanguageSpecific != 0 ? LanguagePath : "")}{(uint)name}.wem",
            _ => "",
        };
        return path.Length is 0 or > PathLength ? null : path;
    }

    static bool IsVoice(string bank) => bank.Length > 2 && bank.StartsWith("vo_", StringComparison.OrdinalIgnoreCase);

    static string? TextOf(nint name)
    {
        if (name == 0)
            return null;
        // Byte by byte, since nothing behind the end may be read.
        var length = 0;
        while (((byte*)name)[length] != 0)
            if (++length == PathLength)
                return null;
        return Encoding.Latin1.GetString((byte*)name, length);
    }

    /// <summary>False for any other bank.</summary>
    static bool TryGetInitializationBank(string name, out Stream? stream)
    {
        stream = null;
        if (!initializationBanks.Contains(name))
            return false;
        try
        {
            var updated = PersistentDir + "/Resources/" + name;
            stream = File.Exists(updated) ? File.OpenRead(updated) : ZFileWrapper.ReadStream("assets://container/audio/" + name);
        }
        catch (Exception e)
        {
            ZDebug.LogError(e, $"[ZAdareIO] load init bank {name} error");
        }
        return true;
    }
}
