/*
 * Shows the clan's description either as text to read or as an input to write in, with the buttons
 * that fit. The buttons only call ClanInfo, which holds the state and raises Changed; Show then
 * brings the widgets in line with it. The input's own visibility serves as the memory of whether
 * editing was already under way.
 */
using Engine.Widgets;
using static Engine.Widgets.Ui;

namespace UI.Clans;

/// <summary>The parchment with what the clan says of itself.</summary>
internal sealed class ClanInfoPanel
{
    /// <summary>
    /// Both are taken off the width of the paragraph: a panel 400 wide leaves 400 - 36 - 16 = 348
    /// for the text.
    /// </summary>
    private const int Margin = 18, ScrollBar = 16;

    private readonly ClanInfo _info;
    private readonly RichLabel _description;
    private readonly TextInput _input;
    private readonly Widget _reading;
    private readonly GameButton _editButton, _saveButton, _cancelEditButton;

    /// <param name="level">Stands beneath the heading.</param>
    public ClanInfoPanel(ClanInfo info, int width, Widget level)
    {
        _info = info;
        Root = Column(10,
            Column(6,
                Text(Say("storage.item.info.header"), TextStyle.InkTitle),
                level,
                new ScrollView(Paragraph("", width - 2 * Margin - ScrollBar, TextStyle.Ink).As(out _description)).As(out _reading),
                new TextInput(manyLines: true).With(input => input.Height = null).Named("clan.description").Fill().As(out _input)).On(Skin.Parchment, Margin, Margin - 4).Fill(),
            Row(8,
                Button(Say("clan.button.edit"), info.StartEdit, icon: "quill-ink", size: 17).Single().Named("clan.edit").As(out _editButton),
                Button(Say("clan.button.accept"), () => info.Save(_input!.Text.Trim()), ButtonStyle.Agree, size: 17).Single().Named("clan.save").As(out _saveButton),
                Button(Say("clan.button.cancel"), info.CancelEdit, size: 17).Single().Named("clan.cancel").As(out _cancelEditButton)));
        info.Changed += Show;
        // Nothing has raised Changed yet, so the first state is shown by hand.
        Show();
    }

    public Widget Root { get; }

    private void Show()
    {
        // The input's visibility must be read before it is set below, or the start of editing
        // could not be told from its continuation.
        var (isEditing, wasEditing) = (_info.IsEditing, _input.Visible);
        // An empty description shows the placeholder only to those who may edit; others see an
        // empty parchment.
        _description.Text = _info.Description != "" ? Markup.Escape(_info.Description) : _info.CanEdit ? Say("clan.info.description-placeholder") : "";
        (_reading.Visible, _input.Visible) = (!isEditing, isEditing);
        (_editButton.Visible, _saveButton.Visible, _cancelEditButton.Visible) = (_info.CanEdit && !isEditing, isEditing, isEditing);
        // Changed also comes while somebody writes, for instance when the server tells of another
        // description. Only the step from reading to writing may go on from here, or the draft
        // would overwrite what has been typed.
        if (!isEditing || wasEditing) return;
        _input.Text = _info.Draft;
        _input.Focus();
    }
}
