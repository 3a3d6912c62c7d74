/** What the settings and the charts explain on a tap. */

export const ayanamsaTips = {
  title: '岁差',
  content:
    '印占官方提供的岁差是Lahiri（tranditional）。由于一款流行的印占软件提供且默认了True Lahiri/Chitrapaksha（Spica永远在180度）的岁差，本软件也提供了Chitrapaksha。'
}
