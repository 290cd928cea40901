/*
 * Holds the elements that have scheduled actions and the notices waiting for the next Run.
 * Elements come and go through Add and Remove as they enter and leave the document, and Run drops
 * those whose actions have all ended.
 */
namespace Engine.Ui.Elements;

/// <summary>A document's pass between the frame's two layouts: notices of new places, then the scheduled actions.</summary>
internal sealed class ElementScheduler
{
    private readonly List<Element> _busy = [];
    private readonly List<Element> _inThisPass = [];
    private readonly List<(Element Element, Action Notice)> _notices = [];

    public void Add(Element element)
    {
        if (!_busy.Contains(element))
        {
            _busy.Add(element);
        }
    }

    public void Remove(Element element)
    {
        if (element.Scheduled is not null)
        {
            _busy.Remove(element);
        }
    }

    public void TellLater(Element element, Action notice)
    {
        // The same notice for the same element waits only once.
        if (!_notices.Contains((element, notice)))
        {
            _notices.Add((element, notice));
        }
    }

    public void Run()
    {
        // Notices added while these run lie behind the count, stay in the list and wait for the
        // next Run.
        var count = _notices.Count;
        for (var i = 0; i < count; i++)
        {
            _notices[i].Element.Guard(_notices[i].Notice);
        }

        _notices.RemoveRange(0, count);

        // An action may add and remove elements, and close the document.
        _inThisPass.AddRange(_busy);
        foreach (var element in _inThisPass)
        {
            Run(element);
        }

        _inThisPass.Clear();
    }

    private void Run(Element element)
    {
        if (element.Scheduled is not { } actions)
        {
            return;
        }

        // Actions added meanwhile wait too, and the rest are skipped once one takes the element
        // out of its document.
        for (int i = 0, count = actions.Count; i < count && element.Document is not null; i++)
        {
            actions[i].RunIfDue(element);
        }

        actions.RemoveAll(static action => !action.IsRunning);
        if (actions.Count == 0)
        {
            _busy.Remove(element);
        }
    }
}
