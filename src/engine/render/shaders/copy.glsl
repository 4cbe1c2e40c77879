// Colours as they are. Software copies these by rows, but would swap red and blue of any that are put together here.
// include: corners areas
#ifdef FRAGMENT
uniform sampler2D picture;

void main() { shown = texture(picture, place); }
#endif
