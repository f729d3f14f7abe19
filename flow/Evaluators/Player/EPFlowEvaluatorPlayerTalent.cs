/*
 * Fetches the talent data through the Lua function Z.DataMgr.Get, calls its GetCurTagId and
 * compares the tag with the wanted talent. Where the scripts, the data or the function are
 * missing, or a script fails, the answer is false.
 */
using DAraz;
using Orvex;
using VeltEngine.Lua;

namespace Weftwright.Logic;

/// <summary>Scripts know which talent the player has chosen. 0 stands for any.</summary>
public partial class EPFlowEvaluatorPlayerTalent
{
    public override bool Execute()
    {
        // The second test asks the object itself, which can count as false though the reference is
        // not null.
        if (LuaClient.Instance is not { } scripts || !scripts)
            return false;
        try
        {
            using var get = scripts.GetTableFunc("Z.DataMgr", "Get");
            using var data = get?.Invoke<string, LuaTable>("talent_data");
            using var getTag = data?.Get<LuaFunction>("GetCurTagId");
            if (getTag == null)
                return false;
            // The table goes in as the first argument, as a Lua call with a colon would pass it.
            var tag = getTag.Invoke<LuaTable?, int>(data);
            // A tag of 0 means no choice: if any talent will do, tag 3 passes and tag 0 does not;
            // if 3 is wanted, only tag 3 passes.
            return playerTalentRes!.talent == 0 ? tag != 0 : tag == playerTalentRes.talent;
        }
        catch (LuaScriptException e)
        {
            ZDebug.LogError(e, e.Message);
            return false;
        }
    }
}
