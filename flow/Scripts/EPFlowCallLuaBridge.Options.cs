/*
 * Offers the player answers by sending scripts a list of them. Ordinary and interrogation options
 * share OptionsTable and differ in the event and the shape of the entries, while confrontations
 * build richer entries of their own. Send, in another part of the class, calls these builders and
 * disposes the table they return.
 */
using VeltEngine.Lua;

namespace Weftwright.Logic;

partial class EPFlowCallLuaBridge
{
    /// <param name="options">texts for the answers whose ids have none</param>
    public static void OpenOptions(string?[] options, int[] ids, bool isAddExtraOption) =>
        Send("OPEN_TALK_OPTIONS_BY_FLOW", (options, ids, isAddExtraOption), static o => OptionsTable(o.options, o.ids, o.isAddExtraOption, false));

    /// <inheritdoc cref="OpenOptions"/>
    public static void OpenInterrogateOptions(string?[] options, int[] ids, bool isAddExtraOption) =>
        Send("OPEN_INTERROGATE_OPTIONS_BY_FLOW", (options, ids, isAddExtraOption), static o => OptionsTable(o.options, o.ids, o.isAddExtraOption, true));

    public static void OpenConfrontationOptions(EPFlowNodeConfrontationOptionRes data, int id) =>
        Send("OPEN_CFTATION_TALK_OPTIONS_BY_FLOW", (data, id), static o =>
        {
            var table = NewTable();
            SetList(table, "Confrontation", o.data.options, option =>
            {
                // Each entry carries the same id, the one passed for the whole confrontation, so
                // it does not tell the answers apart; their place in the list does.
                var entry = NewTable();
                entry.Set("Id", o.id);
                entry.Set("Content", Text(option.contentId, option.content));
                entry.Set("TrustChange", option.trustChange);
                entry.Set("FailNodeName", option.failNodeName);
                entry.Set("TimeChange", option.timeChange);
                entry.Set("Type", (int)option.type);
                return entry;
            });
            return table;
        });

    public static void CloseOptions() => Client?.SendEventToLua("CLOSE_TALK_OPTIONS");

    /// <summary>
    /// Goes through options and ids in step, so ids needs at least as many elements as options.
    /// Without withIds the list holds bare texts, otherwise tables with Id and Content.
    /// </summary>
    static LuaTable OptionsTable(string?[] options, int[] ids, bool isAddExtraOption, bool withIds)
    {
        var table = NewTable();
        table.Set("IsAddExtraOption", isAddExtraOption);
        using var list = NewTable();
        for (var i = 0; i < options.Length; i++)
        {
            // A text found under the id wins over the one passed in, which may be null.
            var text = Text(ids[i], options[i]);
            if (!withIds)
            {
                // Keys start at 1, as Lua lists do: options[0] goes to key 1.
                list.Set(i + 1, text);
                continue;
            }
            using var entry = NewTable();
            entry.Set("Id", ids[i]);
            entry.Set("Content", text);
            list.Set(i + 1, entry);
        }
        // The list has to be complete and attached before the method ends, as its handle is
        // disposed on the way out.
        table.Set("OptionContentList", list);
        return table;
    }
}
