namespace Zorvik;

/// <summary>What the air operations share, by the classes of their window.</summary>
static class AirOperationEventViews
{
    extension(AirOperationGameEvent airOperations)
    {
        /// <summary>The window, also while it is closed.</summary>
        public AirOpViewController? Window => airOperations.controller as AirOpViewController;

        public AirOperationDraggedItem? DraggedItem => airOperations.draggedItem as AirOperationDraggedItem;

        /// <summary>The box whose counter was explained last.</summary>
        public AirOperationBoxPanel? SelectedBoxPanel => airOperations.selectedPanel as AirOperationBoxPanel;
    }
}
