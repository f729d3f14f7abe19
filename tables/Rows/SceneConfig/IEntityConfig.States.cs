/*
 * Reads the state columns of an entity: what a state means for the object, what it shows, how it
 * changes by itself and which interactions it offers. ParseStatusInfo only keeps the tables. Logic
 * and show states are searched row by row at each call, while ShowStateTransDict and
 * TemplateIdDict build rented dictionaries on first access and keep them until ClearStates, which
 * OnRecycle calls.
 */
using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using DAraz;
using DAraz.Pool.Collections;
using Halvor.Table;
using Zproto;

namespace Orvex;

// The state columns, which are taken apart when somebody first asks.
partial class IEntityConfig
{
    const int DefaultCapacity = 8;

    Int32Table? logicStatusTable_;
    Int32Table? showStatusTable_;
    StringArray? showStatusTransArr_;
    ZDictionary<int, ZDictionary<int, ZList<WritableInt32Table>>>? showStatusTransDict_;
    ZDictionary<int, ZList<InteractionLoadInfo>>? templateIdDict_;

    /// <summary>
    /// Has to come before the first read of ShowStateTransDict, since a dictionary already built is
    /// not built anew.
    /// </summary>
    public void ParseStatusInfo(Int32Table? stateInfos, Int32Table? showStateInfos, StringArray? showStateConditions) =>
        (logicStatusTable_, showStatusTable_, showStatusTransArr_) = (stateInfos, showStateInfos, showStateConditions);

    /// <summary>
    /// Without this a pooled object would carry the states of its last entity into the next. A kind
    /// that overrides OnRecycle has to call the base method to get here.
    /// </summary>
    void ClearStates()
    {
        ParseStatusInfo(null, null, null);
        ZDictionary.Return(ref showStatusTransDict_);
        ZDictionary.Return(ref templateIdDict_);
    }

    /// <summary>What a configured state means for the object.</summary>
    public bool TryGetLogicObjStateEnum(int state, out EObjStateEnum objStateEnum)
    {
        objStateEnum = EObjStateEnum.EObjStateInvalid;
        // -1 and a missing table fail without a report; a state that the table lacks is reported
        // below.
        if (state == -1 || logicStatusTable_ == null)
            return false;
        // An empty table still answers for state 0; any other state goes on to the report.
        if (logicStatusTable_.Length == 0 && state == 0)
        {
            objStateEnum = EObjStateEnum.EObjStateNotInteractive;
            return true;
        }
        // Rows are pairs of state and meaning: with [[1, 5], [2, 6]], state 2 gives 6. The search
        // ends at the match, so the rows behind it are not checked.
        foreach (var row in logicStatusTable_)
        {
            if (row.Length != 2)
            {
                Report("StatusInfo配置错误(count!=2)", logicStatusTable_);
                return false;
            }
            if (row[0] != state)
                continue;
            objStateEnum = (EObjStateEnum)row[1];
            return true;
        }
        Report("StatusInfo没有对应的state配置", state);
        return false;
    }

    /// <param name="transShowId">0 when there is none</param>
    public bool TryGetShowStateInfo(int state, out int showId, out int transShowId)
    {
        (showId, transShowId) = (0, 0);
        if (showStatusTable_ == null)
            return false;
        foreach (var row in showStatusTable_)
        {
            if (row.Length < 2)
            {
                Report("前端状态信息配置错误(count<2)", showStatusTable_);
                return false;
            }
            if (row[0] != state)
                continue;
            (showId, transShowId) = (row[1], row[2]);
            return true;
        }
        // A state without a row is no fault here, unlike in TryGetLogicObjStateEnum.
        return false;
    }

    /// <summary>The show ids of all other states, in a rented list that the caller returns.</summary>
    public ZList<int>? GetShowIdList(int excludeShowState)
    {
        if (showStatusTable_ == null)
            return null;
        var ids = ZList<int>.Rent(DefaultCapacity);
        foreach (var row in showStatusTable_)
        {
            // Short rows are left out in silence. A row [2, 30, 31] adds both 30 and 31.
            if (row.Length < 2 || row[0] == excludeShowState)
                continue;
            ids.Add(row[1]);
            ids.Add(row[2]);
        }
        return ids;
    }

    /// <summary>By state and next state: the conditions under which the entity changes by itself.</summary>
    public ZDictionary<int, ZDictionary<int, ZList<WritableInt32Table>>>? ShowStateTransDict
    {
        get
        {
            if (showStatusTransDict_ != null || showStatusTransArr_ is not { Length: > 0 } transitions)
                return showStatusTransDict_;
            // Kept in the field even if every text is faulty: an empty dictionary remains, and the
            // faults are reported once, not at each access.
            showStatusTransDict_ = ZDictionary<int, ZDictionary<int, ZList<WritableInt32Table>>>.Rent(transitions.Length, true);
            foreach (var transition in transitions)
                AddTransition(showStatusTransDict_, transition);
            return showStatusTransDict_;
        }
    }

    /// <summary>Takes "from=to=number=...&amp;number=...": one row of numbers a segment.</summary>
    void AddTransition(ZDictionary<int, ZDictionary<int, ZList<WritableInt32Table>>> transitions, string text)
    {
        // "1=2=5=30&7=8" means from 1 to 2 with the rows [5, 30] and [7, 8]. The first segment
        // carries both states, so its own numbers start at the third field.
        var segments = text.Split('&');
        var head = segments[0].Split('=');
        if (head.Length < 3)
        {
            Report("前端状态自流转配置错误(count<3)", text);
            return;
        }
        // An unreadable state counts as 0, as TryParse leaves it.
        _ = TryParse(head[0], out var from);
        _ = TryParse(head[1], out var to);
        if (!transitions.TryGetValue(from, out var targets))
            transitions.Add(from, targets = ZDictionary<int, ZList<WritableInt32Table>>.Rent(DefaultCapacity, true));
        if (!targets.TryGetValue(to, out var conditions))
            targets.Add(to, conditions = ZList<WritableInt32Table>.Rent(DefaultCapacity, true));

        var table = new WritableInt32Table();
        for (var i = 0; i < segments.Length; i++)
        {
            var row = new WritableInt32Array();
            foreach (var field in i == 0 ? head.AsSpan(2) : segments[i].Split('='))
            {
                // An unreadable number is reported and dropped, so the row gets shorter.
                if (TryParse(field, out var number))
                    row.Add(number);
                else
                    Report("前端状态自流转配置错误(TryParse Failed)", text);
            }
            table.Add(row);
        }
        // Several texts may have the same two states; each adds a table of its own.
        conditions.Add(table);
    }

    static bool TryParse(string text, out int number) => int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out number);

    public bool TryGetValueShowStateCondition(int state, [MaybeNullWhen(false)] out ZDictionary<int, ZList<WritableInt32Table>> conditions)
    {
        conditions = null;
        return ShowStateTransDict is { } all && all.TryGetValue(state, out conditions);
    }

    /// <summary>The interaction templates of each state.</summary>
    public ZDictionary<int, ZList<InteractionLoadInfo>>? TemplateIdDict
    {
        get
        {
            if (templateIdDict_ != null || InteractionInfo is not { Length: > 0 } rows)
                return templateIdDict_;
            templateIdDict_ = ZDictionary<int, ZList<InteractionLoadInfo>>.Rent(rows.Length, true);
            foreach (var row in rows)
            {
                // [5] is template 5 in state 0, [2, 5] is template 5 in state 2, and a third
                // number takes the place of the -1 below.
                var (state, template) = row.Length > 1 ? (row[0], row[1]) : (0, row[0]);
                // A template of 0 adds nothing, not even its state, so rows with zeros alone leave
                // the dictionary empty and IsInteractionValid false.
                if (template == 0)
                    continue;
                if (!templateIdDict_.TryGetValue(state, out var templates))
                    templateIdDict_.Add(state, templates = ZList<InteractionLoadInfo>.Rent(DefaultCapacity));
                templates.Add(new(template, row.Length > 2 ? row[2] : -1, 0));
            }
            return templateIdDict_;
        }
    }

    public bool TryGetTemplateIDList(int state, [MaybeNullWhen(false)] out ZList<InteractionLoadInfo> templates)
    {
        templates = null;
        return TemplateIdDict is { } all && all.TryGetValue(state, out templates);
    }

    public bool IsInteractionValid => TemplateIdDict is { Count: > 0 };

    void Report(string fault, object what) =>
        ZDebug.LogError($"{fault}:{what}, entType={EntType}, id={Id}, entId={EntId}, sceneId={SceneConfigMgr.Instance.CurrentSceneId}");
}
