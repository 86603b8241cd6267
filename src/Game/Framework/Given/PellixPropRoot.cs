namespace Quillmark;

public enum CellPivot
{
    topLeft = 0,
    center = 1,
}

/// <summary>
/// A list of any length that has only as many cells as its window shows, and a few more: lines that leave on one side come back on the
/// other with new records. A line is a row of a vertical list or a column of a horizontal one, and counts from 0 at the start.
/// </summary>
public sealed class PellixPropRoot : Component
{
    const int SpareLines = 3;

    public Panel panel;

    /// <summary>Model of a cell. Its script class must have "SetData".</summary>
    public LuaComponent propPrefab;
    public int cellWidth = 100, cellHeight = 100;

    /// <summary>Cells per line; 0 for as many as the window has room for.</summary>
    public int oneLineLimitNum;
    public CellPivot cellPivot = CellPivot.center;

    /// <summary>Whether new records are shown from their start.</summary>
    public bool needResetPosition = true;

    [RunTime] public ScriptTable[] propDataArray = [];
    [RunTime] public PellixPropNode? firstNode;
    [RunTime] public bool isVertical, firstTimeForStartClipOffset = true;

    /// <summary>Lines that cover the window, lines in all, and by how many pixels the covering ones are longer than the window.</summary>
    [RunTime] public int panelSpan, nodeNum, overPanelOffset;

    /// <summary>Last line with records; -1 without any.</summary>
    [RunTime] public int maxOverlay = -1;

    /// <summary>Line at the window's edge: as laid out last, and now.</summary>
    [RunTime] public int overlayNum = -100, overlayNumNew;
    [RunTime] public Vector2 cellOffset;
    [RunTime] public float startClipOffset;
    [RunTime] public SceneObject? topGO, bottomGO;

    ScrollView View => panel.Get<ScrollView>()!;
    int Cell => isVertical ? cellHeight : cellWidth;
    float ClipOffset => isVertical ? panel.ClipOffset.Y : panel.ClipOffset.X;

    public void ApplyInfo(ScriptTable[] dataList)
    {
        Init();
        propDataArray = dataList;
        maxOverlay = (oneLineLimitNum + dataList.Length - 1) / oneLineLimitNum - 1;
        DockPoint(true);
        DockPoint(false);
        if (needResetPosition || firstTimeForStartClipOffset)
        {
            View.ResetPosition();
            startClipOffset = ClipOffset;
            firstTimeForStartClipOffset = false;
        }
        UpdateNodes(needResetPosition ? 0 : overlayNum);
        if (needResetPosition)
            return;
        if (maxOverlay + 1 < panelSpan)
            View.ResetPosition();
        else if (MathF.Abs(ClipOffset - startClipOffset) >= (maxOverlay + 1) * Cell)
        {
            // The list has become shorter than the place to which it was scrolled: show its end.
            View.ResetPosition();
            var way = overPanelOffset + Cell * (maxOverlay - panelSpan + 1);
            View.MoveRelative(isVertical ? new Vector2(0f, way) : new Vector2(-way, 0f));
        }
    }

    /// <summary>Makes the ring of lines, once.</summary>
    public void Init()
    {
        if (firstNode != null)
            return;
        propPrefab.InitTable();
        isVertical = View.CanMoveVertically;
        var (width, height) = (panel.ClipSize.X, panel.ClipSize.Y);
        if (oneLineLimitNum <= 0)
            oneLineLimitNum = Math.Max(1, isVertical ? (int)width / cellWidth : (int)height / cellHeight);
        var span = isVertical ? height : width;
        panelSpan = (Cell + (int)span - 1) / Cell;
        nodeNum = panelSpan + SpareLines;
        overPanelOffset = (int)(Cell * panelSpan - span);
        cellOffset = cellPivot == CellPivot.center ? new Vector2(0.5f) : Vector2.Zero;

        PellixPropNode? last = null;
        for (var line = 0; line < nodeNum; line++)
        {
            var node = new PellixPropNode();
            node.CreatePropList(line, oneLineLimitNum, propPrefab, Transform);
            firstNode ??= node;
            if (last != null)
                (last.nextNode, node.prevNode) = (node, last);
            last = node;
        }
        (last!.nextNode, firstNode!.prevNode) = (firstNode, last);
    }

    /// <summary>
    /// Places a copy of the cell's model at the first or last line, beside the cells, so that the list can be scrolled over its whole
    /// length.
    /// </summary>
    public void DockPoint(bool top)
    {
        var dock = top ? topGO : bottomGO;
        if (!dock.Exists())
        {
            dock = propPrefab.SceneObject.SpawnIn(Transform);
            dock.Name = "Dock" + (top ? "top" : "bottom");
            // The copy is only a mark: its script class isn't told of it.
            foreach (var script in dock.Components.OfType<LuaComponent>().ToArray())
                script.DestroyNow();
            (top ? ref topGO : ref bottomGO) = dock;
        }
        var along = top ? 0f : (isVertical ? cellOffset.Y : cellOffset.X) + maxOverlay;
        dock.Transform.LocalPosition = isVertical
            ? new Vector3((cellOffset.X - 2f) * cellWidth, -along * cellHeight, 0f)
            : new Vector3(along * cellWidth, (cellOffset.Y + 2f) * cellHeight, 0f);
        dock.Transform.LocalScale = Vector3.One;
        dock.Active = true;
    }

    /// <summary>Moves the lines that have left the window, and one more on each side.</summary>
    public void RefreshUI(int top)
    {
        var first = firstNode!.Line;
        var way = top - first;
        if (way <= 0)
        {
            for (var moves = 1 - way; moves > 0 && first > 0; moves--)
            {
                firstNode = firstNode.prevNode!;
                Place(firstNode, --first);
            }
            return;
        }
        for (var j = 0; j < way - 1; j++)
        {
            var line = first + SpareLines + j + panelSpan;
            if (line > maxOverlay)
                return;
            Place(firstNode, line);
            firstNode = firstNode.nextNode!;
        }
    }

    /// <summary>Lays out the whole ring, from the line before t.</summary>
    public void UpdateNodes(int t)
    {
        var from = Math.Min(maxOverlay - panelSpan, t);
        var line = from > 1 ? from - 1 : 0;
        var node = firstNode!;
        for (var i = 0; i < nodeNum; i++)
        {
            Place(node, line++);
            node = node.nextNode!;
        }
    }

    protected override void OnFirstFrame() => Init();

    protected override void OnFrame()
    {
        if (firstNode == null)
            return;
        var scrolled = isVertical ? startClipOffset - ClipOffset : ClipOffset - startClipOffset;
        overlayNumNew = (int)MathF.Floor(scrolled / Cell);
        if (overlayNumNew == overlayNum)
            return;
        overlayNum = overlayNumNew;
        RefreshUI(overlayNum);
    }

    void Place(PellixPropNode node, int line)
    {
        node.UpdatePosition(cellWidth, cellHeight, line, cellOffset, isVertical);
        node.ApplyPropData(propDataArray, line * oneLineLimitNum, oneLineLimitNum);
    }
}

/// <summary>One line of cells, between two others.</summary>
public sealed class PellixPropNode
{
    public List<LuaComponent> propList = [];
    public PellixPropNode? prevNode, nextNode;

    /// <summary>The line's number in the list.</summary>
    public int Line { get; private set; }

    public void CreatePropList(int line, int count, LuaComponent template, Transform parent)
    {
        for (var i = 0; i < count; i++)
        {
            var cell = template.SceneObject.SpawnIn(parent);
            cell.Name = $"Prop{line}-{i}";
            cell.Active = true;
            // The model's component was copied without an instance: each cell gets one of its own, beside those of other classes.
            foreach (var script in cell.Components.OfType<LuaComponent>().Where(c => c.tableName == template.tableName).ToArray())
                script.DestroyNow();
            if (Util.GetScriptClass(template.tableName) is { } cellClass && LuaComponent.ReAdd(cell, cellClass) != null)
                propList.Add(cell.Components.OfType<LuaComponent>().Last());
        }
    }

    public void ApplyPropData(ScriptTable[] records, int first, int count)
    {
        for (var i = 0; i < propList.Count; i++)
        {
            if (propList[i].table is not { } cell || cell.GetFunction("SetData") is not { } setData)
                Log.Error("func SetData cant be found!");
            else
                setData.Call(cell, GetPropDataInArray(records, first + i));
        }
        if (count != propList.Count)
            Log.Error("数组长度错误!!!");
    }

    public ScriptTable? GetPropDataInArray(ScriptTable[] records, int index) =>
        index >= 0 && index < records.Length ? records[index] : null;

    public void UpdatePosition(int cellWidth, int cellHeight, int line, Vector2 offset, bool isVertical)
    {
        Line = line;
        for (var i = 0; i < propList.Count; i++)
        {
            var (column, row) = isVertical ? (i, line) : (line, i);
            propList[i].Transform.LocalPosition = new Vector3((offset.X + column) * cellWidth, -(offset.Y + row) * cellHeight, 0f);
        }
    }
}
